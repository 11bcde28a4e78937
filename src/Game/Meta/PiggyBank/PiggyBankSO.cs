namespace Korvane.Game.Meta;

/// <summary>Tuning of the piggy bank.</summary>
public class PiggyBankSO
{
    /// <summary>Energy that fills the bank. With 0 it never fills.</summary>
    public int needEnergyToActivateOffer;
}
