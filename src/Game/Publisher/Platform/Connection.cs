using System.Net.NetworkInformation;

namespace Korvane.Game.Publisher;

/// <summary>Whether this machine is in any network at all. Asked only when the server wants it so.</summary>
public static class Connection
{
    public const float FirstWait = 0.5f, LongestWait = 5f;

    public static Func<bool> IsThere { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    public static float NextWait(float wait) => Math.Min(wait * 2f, LongestWait);
}
