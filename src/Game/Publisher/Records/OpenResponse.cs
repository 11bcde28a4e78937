/*
 * Holds the server's answer to the opening request as plain public fields, filled by matching JSON
 * keys to field names. OpenResponse is the root; the advertising, internal and segment settings
 * hang below it as their own small types. Nothing here checks or converts what arrived, so a key
 * the server leaves out keeps its field's initial value. Only AdConfig.GetList adds logic, turning
 * one of the free-form parameters into a list.
 */
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Publisher;

/// <summary>The server's answer to the start of the game. The members are the names in its JSON.</summary>
public sealed class OpenResponse
{
    public string? user_id, campaign_name, segment_name, player_id;
    /// <summary>
    /// Kept as a raw token, so that its shape can change without making the rest of the answer
    /// unreadable.
    /// </summary>
    public JToken? player_data;
    public bool consent_required, consent_status;
    public long remote_config_version;
    /// <summary>
    /// JSON inside a JSON string, the form RemoteConfig.Override takes; a nested object could not
    /// be read into this field.
    /// </summary>
    public string? remote_config_json;
    public string? gdpr_body_text, gdpr_option_1, gdpr_option_2, gdpr_option_3;
    public JToken? gdpr_option_1_data, gdpr_option_2_data, gdpr_option_3_data;
    public string? user_country, country;
    /// <summary>
    /// Made beforehand, so an answer without this key still gives an object with its switches off
    /// instead of null. An explicit null in the JSON would replace it under Newtonsoft's default
    /// settings.
    /// </summary>
    public AdConfig ad_config = new();
    public InternalConfig internal_config = new();
    public List<object>? mirror_data;
    public JToken? compliance;
    public string? hash;
    public long server_time;
    public JToken? age_gate;
    public SegmentConfig? segment_config;
    public bool age_range_blocked;
}

/// <summary>Groups of players whom the advertisement network tells apart.</summary>
public sealed class SegmentConfig
{
    public List<Segment>? segments;

    public sealed class Segment
    {
        public string name = "";
        public int segmentId;
        public List<Category>? categories;
    }

    public sealed class Category
    {
        public string name = "";
        public int categoryId;

        /// <summary>Read by <see cref="ExpressionParser"/>; an empty one fits everybody.</summary>
        public string? condition;
    }
}

public sealed class AdConfig
{
    public sealed class InterstitialAdLogic
    {
        public int reduce_value, display_time_interval, first_level_to_display, level_frequency;
    }

    public sealed class Parameter
    {
        public string? key, value;
    }

    /// <summary>Units asked one after another, each later one for a higher price.</summary>
    public sealed class PostbidAdunitsConfig
    {
        public bool enabled, disable_unit_after_consecutive_fail_cycles, persist_dynamic_multiplier, fail_apply_next_cycle, mid_mult_retries;
        public PostbidAdunitConfig? adunit_a, adunit_b, adunit_c;
    }

    public sealed class PostbidAdunitConfig
    {
        public bool enabled;
        public double multiplier;
        public int max_retry, max_consecutive_fail_cycles, order;
        public double min_multiplier, max_multiplier, step_up, step_down;
    }

    public string? mopub_keyword;
    public bool ad_callback_logs, ad_event_enabled, backup_ads_enabled;
    public string? backup_interstitial_ad_unit, backup_rewarded_ad_unit;
    public InterstitialAdLogic? interstitial_ad_logic;
    public JToken? networks;
    public bool network_id_manipulation_enabled;
    public List<Parameter>? parameters;
    public bool bidfloor_enabled, bidfloor_int_enabled, bidfloor_rw_enabled, bidfloor_test_flow_enabled;
    public PostbidAdunitsConfig? postbid_interstitial, postbid_rewarded;

    /// <summary>
    /// The first parameter with exactly this key decides, even if a later one repeats it; a missing
    /// list, key or value gives def. Parts are not trimmed and empty ones stay: "a, b" gives "a"
    /// and " b", and "" gives one empty text, not def.
    /// </summary>
    public IReadOnlyList<string> GetList(string key, IReadOnlyList<string> def) =>
        parameters?.Find(p => p?.key == key)?.value is { } value ? value.Split(',') : def;
}

public sealed class InternalConfig
{
    public bool monitoring_enabled, crash_log_enabled, low_memory_logging_enabled, idfa_consent_enabled;
    public int idfa_consent_type, idfa_consent_delay, idfa_consent_position;
    public string? min_app_version;

    /// <summary>Seconds away from the game after which coming back begins a new session.</summary>
    public float focus_interval;
    public bool request_logic_enabled, reachability_check_enabled, memory_usage_enabled, storage_remote_enabled, helpshift_enabled;
    public bool ads_disabled, check_internet_connection, dynamic_events_enabled;
}
