using Korvane.Engine;
using Korvane.Game.Core;
using Korvane.Game.Skills;

namespace Korvane.Bench;

/// <summary>Spends what a run brought, through the same calls as the buttons.</summary>
internal static class Shopping
{
    public static void Spree()
    {
        if (SkillHandler.Instance is { } pets) Pets(pets);
    }

    private static void Pets(SkillHandler pets)
    {
        if (!SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey)) return;
        var wallet = CurrenciesHandler.GetInstance()!;
        var settings = pets.SkillSettings;
        while (wallet.CanBuy(settings.drawSingleCost, settings.drawSingleCurrency))
        {
            if (wallet.CanBuy(settings.drawMultipleCost, settings.drawMultipleCurrency)) pets.DrawMultiple();
            else pets.DrawSingle();
            Loop.Run(3f, 1f / 30f);
        }
        pets.SkillDrawPopup.window.Close();
        pets.UpgradeAll();
        pets.QuickEquip();
    }
}
