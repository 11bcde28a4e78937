using System.Diagnostics;

namespace Korvane.Game.Publisher;

/// <summary>Pages outside the game, shown by the player's browser.</summary>
public static class WebPage
{
    /// <summary>Gets only addresses of the web. A test puts its own here.</summary>
    public static Action<Uri> Browser { get; set; } = Show;

    /// <summary>False for everything that is no full http or https address: such a text could start a program.</summary>
    public static bool Open(string? url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            Log.Warning("A page was not opened: its address is none of the web.");
            return false;
        }
        try
        {
            Browser(address);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning("The browser could not be started: " + error.Message);
            return false;
        }
    }

    /// <summary>The address is an argument of its own and never a part of a command line.</summary>
    private static void Show(Uri address)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true } // the system's handler for web addresses
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address.AbsoluteUri]);
        using var browser = Process.Start(start);
    }
}
