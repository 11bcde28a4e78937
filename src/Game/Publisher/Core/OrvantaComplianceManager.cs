/*
 * Passes the player's CCPA and GDPR answers on: each is queued for the server first and then
 * raised as an event, with the CCPA answer also going to the analytics and data-sharing adapters
 * in between.
 */
namespace Korvane.Game.Publisher;

/// <summary>What the player agreed to. The advertisements follow it.</summary>
public sealed class OrvantaComplianceManager : Sole<OrvantaComplianceManager>
{
    public event Action<bool>? OnCCPAStateChangeEvent, OnGDPRStateChangeEvent;

    public void SendCcpaStatus(bool accepted)
    {
        Send("/v3/ccpa/status", accepted);
        OrvantaCore.Instance?.firebaseAdapter?.SetAnalyticsConsent(accepted);
        OrvantaCore.Instance?.adjustAdapter?.SetDataSharing(accepted);
        OnCCPAStateChangeEvent?.Invoke(accepted);
    }

    public void SendGdprAdConsentStatus(bool accepted)
    {
        Send("/v3/gdpr/status", accepted);
        OnGDPRStateChangeEvent?.Invoke(accepted);
    }

    /// <summary>
    /// Without a core nothing is queued or kept for later, but the events are still raised.
    /// </summary>
    private static void Send(string path, bool accepted) =>
        OrvantaCore.Instance?.AddToQueue(OrvantaRequest.Create(path, CcpaGdprStatusRequestData.CreateCcpaGdprStatusRequestData(accepted)));
}
