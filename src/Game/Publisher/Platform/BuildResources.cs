namespace Korvane.Game.Publisher;

/// <summary>Small texts that a release may build in.</summary>
public static class BuildResources
{
    /// <summary>Null when this build has none.</summary>
    public static string? Read(string name)
    {
        using var stream = typeof(BuildResources).Assembly.GetManifestResourceStream(name);
        if (stream is null) return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
