using System.IO.Compression;
using System.IO.Hashing;
using System.Runtime.InteropServices;

namespace Korvane.Desktop.Meshes;

/// <summary>
/// Keeps sculpted meshes in the data folder, so that only the first start of a build has to sculpt. Each build has a folder
/// of its own and removes those of others; what is missing, cut off or altered is sculpted anew.
/// </summary>
internal static class MeshCache
{
    private const string Prefix = "meshes-";

    /// <summary>Far more than all meshes need; a folder that outgrows it is not one of ours any more.</summary>
    private const long MostBytes = 128L << 20;

    /// <summary>Of a disk that is nearly full the last bytes belong to the player's progress.</summary>
    private const long RoomForOthers = 32L << 20;

    private static readonly Lazy<string?> Folder = new(Prepare);

    /// <summary>The folder of this build; null when there is no place for it.</summary>
    private static string? Prepare()
    {
        try
        {
            var own = Directory.CreateDirectory(DataFolder.PathOf($"{Prefix}{typeof(MeshCache).Module.ModuleVersionId:N}"));
            foreach (var other in own.Parent!.GetDirectories(Prefix + "*"))
                if (other.Name != own.Name) other.Delete(recursive: true);
            if (own.EnumerateFiles().Sum(f => f.Length) > MostBytes)
            {
                own.Delete(recursive: true);
                own.Create();
            }
            return own.FullName;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public static MeshSource Get(Sculpture sculpture, float shadowTolerance, ReadOnlySpan<float> tolerances, Func<MeshSource> sculpt)
    {
        var key = new XxHash128();
        sculpture.AddTo(key);
        key.Append(MemoryMarshal.AsBytes(tolerances));
        key.Append(MemoryMarshal.AsBytes([shadowTolerance]));
        var file = Folder.Value is { } folder ? Path.Combine(folder, Convert.ToHexString(key.GetCurrentHash())) : null;
        if (file is null) return sculpt();
        if (Read(file) is { } kept) return kept;
        var made = sculpt();
        Write(file, made);
        return made;
    }

    private static MeshSource? Read(string path)
    {
        try
        {
            if (!File.Exists(path)) return null;
            var packed = File.ReadAllBytes(path);
            if (packed.Length < 12) return null;
            var (sum, length) = (BitConverter.ToUInt64(packed, 0), BitConverter.ToInt32(packed, 8));
            if (sum != XxHash64.HashToUInt64(packed.AsSpan(8))) return null;
            using var plain = new NativeBytes(length); // the usual pools would keep tens of megabytes
            return BrotliDecoder.TryDecompress(packed.AsSpan(12), plain.Span, out var written) && written == length ? Unpack(plain.Span) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private readonly unsafe ref struct NativeBytes(int length)
    {
        private readonly void* _start = NativeMemory.Alloc((nuint)length);

        public Span<byte> Span => new(_start, length);

        public void Dispose() => NativeMemory.Free(_start);
    }

    private static MeshSource Unpack(ReadOnlySpan<byte> from)
    {
        var levels = new (MeshData, float)[Take<int>(ref from)];
        for (var i = 0; i < levels.Length; i++)
        {
            var tolerance = Take<float>(ref from);
            levels[i] = (TakeMesh(ref from), tolerance);
        }
        return new MeshSource(levels, TakeMesh(ref from));
    }

    /// <summary>Packed outside the runtime's memory: megabytes that live for a moment would each cost a fight a full collection.</summary>
    private static void Write(string path, MeshSource source)
    {
        var length = sizeof(int) + SizeOf(source.Shadow!);
        foreach (var (mesh, _) in source.Levels) length += sizeof(float) + SizeOf(mesh);
        using var plain = new NativeBytes(length);
        var rest = plain.Span;
        Put(ref rest, source.Levels.Length);
        foreach (var (mesh, tolerance) in source.Levels)
        {
            Put(ref rest, tolerance);
            PutMesh(ref rest, mesh);
        }
        PutMesh(ref rest, source.Shadow!);
        using var file = new NativeBytes(12 + BrotliEncoder.GetMaxCompressedLength(length));
        var packed = file.Span;
        if (!BrotliEncoder.TryCompress(plain.Span, packed[12..], out var written, quality: 1, window: 20)) return;
        packed = packed[..(written + 12)];
        BitConverter.TryWriteBytes(packed[8..], length);
        BitConverter.TryWriteBytes(packed, XxHash64.HashToUInt64(packed[8..]));
        try
        {
            if (new DriveInfo(Path.GetDirectoryName(path)!).AvailableFreeSpace < RoomForOthers) return;
            // A whole file or none: the program may end at any time, and two makers may finish the same mesh.
            var half = $"{path}.{Environment.CurrentManagedThreadId}";
            using (var stream = File.Create(half)) stream.Write(packed);
            File.Move(half, path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It is sculpted again next time.
        }
    }

    private static unsafe int SizeOf(MeshData mesh) => 2 * sizeof(int) + mesh.Vertices.Count * sizeof(Vertex) + mesh.Indices.Count * sizeof(ushort);

    private static void Put<T>(ref Span<byte> into, T value) where T : unmanaged => PutAll(ref into, [value]);

    private static void PutAll<T>(ref Span<byte> into, scoped ReadOnlySpan<T> values) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(values);
        bytes.CopyTo(into);
        into = into[bytes.Length..];
    }

    private static void PutMesh(ref Span<byte> into, MeshData mesh)
    {
        Put(ref into, mesh.Vertices.Count);
        PutAll<Vertex>(ref into, CollectionsMarshal.AsSpan(mesh.Vertices));
        Put(ref into, mesh.Indices.Count);
        PutAll<ushort>(ref into, CollectionsMarshal.AsSpan(mesh.Indices));
    }

    private static T Take<T>(ref ReadOnlySpan<byte> from) where T : unmanaged
    {
        var value = MemoryMarshal.Read<T>(from);
        from = from[Marshal.SizeOf<T>()..];
        return value;
    }

    private static MeshData TakeMesh(ref ReadOnlySpan<byte> from)
    {
        var mesh = new MeshData();
        TakeList(ref from, mesh.Vertices);
        TakeList(ref from, mesh.Indices);
        return mesh;
    }

    private static void TakeList<T>(ref ReadOnlySpan<byte> from, List<T> into) where T : unmanaged
    {
        CollectionsMarshal.SetCount(into, Take<int>(ref from));
        var bytes = MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(into));
        from[..bytes.Length].CopyTo(bytes);
        from = from[bytes.Length..];
    }
}
