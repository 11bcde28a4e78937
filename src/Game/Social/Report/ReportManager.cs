using OrvantaSocial.Chat;

namespace OrvantaSocial;

/// <summary>Reports a player, a team or a message: opens the publisher's report page, which takes it from there.</summary>
public static class ReportManager
{
    public static void ReportPlayer(string? targetSocialId) => Report(targetSocialId, "player", "target_social_id", nameof(targetSocialId));

    public static void ReportTeam(string? targetTeamId) => Report(targetTeamId, "team", "team_id", nameof(targetTeamId));

    public static void ReportMessage(string? messageId, string? channel) =>
        Report(messageId, "message", "message_id", nameof(messageId), "&channel=" + Uri.EscapeDataString(channel ?? ""));

    private static void Report(string? id, string type, string idName, string argument, string moreQuery = "")
    {
        if (string.IsNullOrEmpty(id))
        {
            Tell(type + "_report_null_id");
            OrvantaLog.LogError(nameof(ReportManager), argument + " is null or empty", false);
            return;
        }
        WebPage.Open(BuildReportUrl(type, $"{idName}={Uri.EscapeDataString(id)}{moreQuery}"));
        Tell(type + "_reported");
    }

    /// <summary>Null where no report page is configured.</summary>
    private static string? BuildReportUrl(string type, string query)
    {
        // Chosen by its own switch and not by the social layer's environment.
        var isDevelopment = RemoteConfig.GetInstance().GetBool("orvanta_report_dev_enabled", false);
        if (ServiceSettings.Current.Origin(isDevelopment ? "report-dev" : "report") is not { } origin) return null;
        var token = JwtHelper.GenerateJwtToken(OrvantaCore.Instance?.userId, ServiceSettings.Current.GameId, ServiceSettings.Current.GameSecret,
            Social.Instance.GetPlayer().socialId);
        return $"{origin}/report_server/report?{query}&type={Uri.EscapeDataString(type)}&token={token}";
    }

    private static void Tell(string eventType) => Orvanta.Event(eventType, MonitoringUtils.GetInstance().GetCurrentLevel().level, null, "");
}
