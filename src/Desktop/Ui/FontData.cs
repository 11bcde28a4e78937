/*
 * Copies one font out of a managed assembly that is embedded as a resource, with PE and metadata
 * readers alone. Load finds the package's "!AvaloniaResources" block, walks the index at its front
 * and returns a fresh array for the first entry whose path ends in the wanted file name; without
 * one it throws.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text;

namespace Korvane.Desktop.Ui;

/// <summary>Takes a font file out of the embedded font package without loading that package as code.</summary>
internal static class FontData
{
    public static byte[] Load(string fileName)
    {
        using var dll = typeof(FontData).Assembly.GetManifestResourceStream("inter-font-package")
            ?? throw new InvalidOperationException("The font package is not embedded.");
        using var pe = new PEReader(dll);
        var metadata = pe.GetMetadataReader();
        var resource = metadata.ManifestResources.Select(metadata.GetManifestResource)
            .First(r => metadata.GetString(r.Name) == "!AvaloniaResources");
        // The stored offset counts from the start of the resources directory, so the sum is the
        // address in the image that GetSectionData takes.
        var start = pe.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress + (int)resource.Offset;

        // [resource length] [index length] [version] [count] { name, offset, size }... [data]
        var block = pe.GetSectionData(start);
        // The length leaves out its own four bytes.
        var bytes = block.GetContent(0, BitConverter.ToInt32(block.GetContent(0, 4).AsSpan()) + 4).ToArray();
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        reader.ReadInt32();
        var dataStart = reader.ReadInt32() + 8;
        reader.ReadInt32();
        for (var i = reader.ReadInt32(); i > 0; i--)
        {
            var name = reader.ReadString();
            int offset = reader.ReadInt32(), size = reader.ReadInt32();
            // The slash keeps "B.ttf" from matching "AB.ttf".
            if (name.EndsWith("/" + fileName, StringComparison.Ordinal)) return bytes.AsSpan(dataStart + offset, size).ToArray();
        }
        throw new FileNotFoundException(fileName);
    }
}
