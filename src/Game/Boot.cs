using System.Globalization;
using Korvane.Game.Scenes;

namespace Korvane.Game;

/// <summary>Starts the game: what survives all scenes first, then the first of them.</summary>
public static class GameBoot
{
    public static void Start()
    {
        // Numbers on the screens look the same on every machine.
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

        // The kept remote values and the save come first: whoever reads one before would find none.
        Add<OrvantaCore>();
        OrvantaCore.Instance!.isFighting = static () => CurrentRun.Instance is { IsStarted: true };
        OrvantaSocial.Social.StartWithGame();
        Orvanta.Init(isOldUser: false, gdprSupported: false);
        Add<SaveManager>();
        Add<ShaderWarmupOnLaunch>();
        Add<AudioManager>();
        Add<CurrenciesHandler>();
        Add<ShopManager>();
        Add<WeeklyShopManager>();
        Add<AdManager>();
        LoadingCover.Build();
        OrvantaStudioLogoHelper.Build();

        Scene.Define(InGameUI.FightScene, FightArena.Build);
        Scene.Define(InGameUI.GiantScene, GiantArena.Build);
        Scene.Define(HeroBattle.SceneName, HeroArena.Build);
        DungeonScenes.Define();
        if (Developer.IsOn) Scene.Define(InGameUI.TestScene, TestArena.Build);
        Scene.Load(InGameUI.FightScene);
    }

    private static void Add<T>() where T : Component, new() => new SceneObject(typeof(T).Name) { IsKept = true }.Add<T>();
}
