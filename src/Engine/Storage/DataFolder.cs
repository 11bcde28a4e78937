using System.Text;

namespace Korvane.Engine;

/// <summary>The folder that holds everything the program keeps between sessions.</summary>
public static class DataFolder
{
    public static string Root { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Korvane");

    /// <summary>A test may put a slow disk here.</summary>
    public static Action<FileStream> WaitForDisk { get; set; } = static stream => stream.Flush(flushToDisk: true);

    public static string PathOf(string file) => Path.Combine(Root, file);

    public static bool Exists(string file) => File.Exists(PathOf(file));
    public static string Read(string file) => File.ReadAllText(PathOf(file));

    /// <summary>
    /// Writes UTF-8. Without waiting for the disk it survives the program's death, but not a power cut. Nothing stays of what a full disk
    /// could not take.
    /// </summary>
    public static void Write(string file, string text, bool byteOrderMark = false, bool waitsForDisk = true)
    {
        Directory.CreateDirectory(Root);
        var encoding = new UTF8Encoding(byteOrderMark);
        using var stream = new FileStream(PathOf(file), FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        try
        {
            stream.Write([.. encoding.GetPreamble(), .. encoding.GetBytes(text)]);
            if (waitsForDisk) WaitForDisk(stream);
        }
        catch (IOException)
        {
            stream.Dispose();
            File.Delete(stream.Name);
            throw;
        }
    }

    /// <summary>A copy that fails half way leaves the old file under the name.</summary>
    public static void Copy(string from, string to)
    {
        var half = PathOf(to + ".part");
        try
        {
            File.Copy(PathOf(from), half, overwrite: true);
            File.Move(half, PathOf(to), overwrite: true);
        }
        catch
        {
            File.Delete(half);
            throw;
        }
    }

    /// <summary>One step of the file system: afterwards there is either the old or the new file under the name.</summary>
    public static void Move(string from, string to) => File.Move(PathOf(from), PathOf(to), overwrite: true);
    public static void Delete(string file) => File.Delete(PathOf(file));

    public static IReadOnlyList<string> List(string pattern) =>
        Directory.Exists(Root) ? [.. Directory.GetFiles(Root, pattern).Select(p => Path.GetFileName(p)).Order(StringComparer.Ordinal)] : [];
}
