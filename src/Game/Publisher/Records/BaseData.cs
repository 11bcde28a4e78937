using System.Globalization;
using System.Runtime.InteropServices;

namespace Korvane.Game.Publisher;

/// <summary>What every request tells of the device, the session and the player. The members are the names in its JSON.</summary>
public class BaseData
{
    public string platform = "android"; // the servers know the game under this platform only
    public string idfa = "", idfv = "", bundle = "", lang = "", app_version = "", build_number = "", device_cpu_arch = "", os_version = "";
    public string sdk_version = "", tessarn_version = "", device_model = "", user_tag = "";
    public long create_date, session_id, real_session_id;
    public float real_time_since_start_up;
    public long first_install_time, install_time;
    public string timezone_offset = "", user_id = "", orvanta_id = "", consent_status = "";
    public int order;
    public List<object> mirror_data = [];
    public string adid = "", network_name = "", campaign_name = "", adgroup_name = "", creative_name = "";
    public double ua_cost;
    public string locale = "";

    /// <summary>The player's, as in "de-DE": the game itself runs in the invariant culture, and on Linux without any other.</summary>
    private static string Locale
    {
        get
        {
            var settings = Array.ConvertAll(["LC_ALL", "LC_MESSAGES", "LANG"], Environment.GetEnvironmentVariable);
            var setting = Array.Find(settings, static s => !string.IsNullOrEmpty(s));
            var name = setting?.Split('.', '@')[0].Replace('_', '-') ?? CultureInfo.InstalledUICulture.Name;
            return name is "" or "C" or "POSIX" ? "en-US" : name;
        }
    }

    public void FillBaseData(long sessionID)
    {
        bundle = BuildInfo.Bundle;
        locale = Locale;
        lang = locale.Split('-')[0];
        app_version = BuildInfo.AppVersion;
        device_cpu_arch = RuntimeInformation.ProcessArchitecture.ToString();
        os_version = RuntimeInformation.OSDescription;
        sdk_version = tessarn_version = BuildInfo.SdkVersion;
        device_model = BuildInfo.DeviceModel;
        user_tag = RemoteConfig.GetInstance().GetTag();
        create_date = Utils.Timestamp();
        session_id = sessionID;
        real_time_since_start_up = (float)Time.RealNow;
        timezone_offset = Clock.Source().Offset.ToString("c", CultureInfo.InvariantCulture);
        if (OrvantaCore.Instance is not { } core) return;
        idfa = core.idfa;
        idfv = core.idfv;
        build_number = core.buildNumber;
        real_session_id = core.realSessionId;
        first_install_time = core.firstInstallTime;
        install_time = core.installTime;
        user_id = orvanta_id = core.userId;
        consent_status = core.consentStatus;
        order = core.eventOrder++;
        mirror_data = core.mirrorData;
        adid = core.adjustId;
        network_name = core.networkName;
        campaign_name = core.campaignName;
        adgroup_name = core.adGroupName;
        creative_name = core.creativeName;
        ua_cost = core.uaCost;
    }
}

/// <summary>Which build this is, as the servers are told.</summary>
public static class BuildInfo
{
    public const string Bundle = "korvane", SdkVersion = "1.0.0";

    /// <summary>No name of the machine: people call it after themselves.</summary>
    public const string DeviceModel = "Desktop";

    public static readonly string AppVersion = typeof(BuildInfo).Assembly.GetName().Version?.ToString(3) ?? "";
}
