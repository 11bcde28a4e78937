using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Korvane.Game.Publisher;

/// <summary>The services' clock, and their small text files in the data folder. None of these ever throws.</summary>
public static class Utils
{
    private const int LongestPreview = 200;

    /// <summary>Paths that could not be read, as another program held them. What is in them is worth more than what would replace it.</summary>
    private static readonly HashSet<string> Held = [];

    /// <summary>Milliseconds since 1970 in UTC.</summary>
    public static long Timestamp() => new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds();

    /// <summary>HMAC-SHA256 of the text as 64 lower-case hex digits.</summary>
    public static string SignString(string text, string key) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(text)));

    /// <summary>Whoever reads the file, whenever the program ends, finds the old or the new text whole.</summary>
    public static void SaveToFile(string filename, string text)
    {
        var path = DataFolder.PathOf(filename);
        OrvantaLog.LogPrivate("SaveToFile", $"{filename} {text} {path}");
        if (Held.Contains(path)) return;
        try
        {
            Directory.CreateDirectory(DataFolder.Root);
            File.WriteAllText(path + ".new", text);
            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvantaLog.LogError("SaveToFile", error.Message, false);
        }
    }

    public static string? ReadFromFile(string filename)
    {
        OrvantaLog.LogPrivate("ReadFromFile", $"filename: {filename} path: {DataFolder.PathOf(filename)}");
        try
        {
            if (!DataFolder.Exists(filename))
            {
                OrvantaLog.Log("ReadFromFile", "File not found: " + filename);
                return null;
            }
            var text = DataFolder.Read(filename);
            Held.Remove(DataFolder.PathOf(filename));
            if (OrvantaLog.IsPrivateOn) OrvantaLog.LogPrivate("ReadFromFile", $"Read file '{filename}'. Content preview: '{Preview(text)}'");
            return text;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Held.Add(DataFolder.PathOf(filename));
            OrvantaLog.LogError("ReadFromFile", error.Message, false);
            return null;
        }
    }

    public static long ReadLongFromFile(string filename, long defaultValue)
    {
        var text = ReadFromFile(filename);
        if (string.IsNullOrWhiteSpace(text)) OrvantaLog.LogError("ReadLongFromFile", $"File '{filename}' is null/empty/whitespace. Raw: '{text}'", false);
        else if (long.TryParse(text.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)) return value;
        else OrvantaLog.LogError("ReadLongFromFile", $"File '{filename}' contains invalid long. Raw: '{text}'", false);
        return defaultValue;
    }

    public static bool IsFileExists(string filename) => DataFolder.Exists(filename);

    private static string Preview(string text)
    {
        text = text.Replace("\r", "\\r", StringComparison.Ordinal).Replace("\n", "\\n", StringComparison.Ordinal);
        return text.Length > LongestPreview ? text[..LongestPreview] + "...(truncated)" : text;
    }
}
