using System.Diagnostics.CodeAnalysis;

namespace Korvane.Game.Core;

public static class ArrayExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? array) => array is null || array.Length == 0;

    /// <summary>Grows the array by one. Without an index the value comes last.</summary>
    public static void Add<T>(ref T[] array, T value, int index = -1)
    {
        Array.Resize(ref array, array.Length + 1);
        if (index == -1) index = array.Length - 1;
        if (index < 0) return;
        Array.Copy(array, index, array, index + 1, array.Length - 1 - index);
        array[index] = value;
    }

    /// <summary>An index past the end drops the last element, a negative one the first.</summary>
    public static void Remove<T>(ref T[] array, int index)
    {
        if (array.Length == 0) return;
        index = Math.Clamp(index, 0, array.Length - 1);
        array = [.. array[..index], .. array[(index + 1)..]];
    }

    public static void Swap<T>(this T[] array, int from, int to)
    {
        if ((uint)from < array.Length && (uint)to < array.Length) (array[from], array[to]) = (array[to], array[from]);
    }
}

public static class ListExtensions
{
    /// <summary>Up to, but not including, the last index; -1 means the end. Nothing to choose from gives the default value.</summary>
    public static T? GetRandomElement<T>(this IReadOnlyList<T>? list, int from = 0, int to = -1) =>
        list is null || list.Count == 0 ? default : list[Rand.Range(from, to == -1 ? list.Count : to)];

    public static bool ContainsReference<T>(this IReadOnlyList<T> list, T value) where T : class
    {
        for (var i = 0; i < list.Count; i++)
            if (ReferenceEquals(list[i], value)) return true;
        return false;
    }
}
