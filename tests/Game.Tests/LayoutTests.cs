/*
 * Reads the compiled game by reflection and fails when a type uses a folder that its own folder
 * may not use. The test walks through the types of the assembly; FolderOf turns a namespace into a
 * folder, and UsesOf gathers the types named in bases, interfaces, fields, signatures, locals and
 * instructions. Parts strips arrays and generics down to the types inside, and NameOf makes the
 * place readable. Faults go into a sorted set, so one run reports them all, each once and in a
 * stable order.
 */
using System.Reflection;
using System.Reflection.Emit;
using Korvane.Game;

namespace Korvane.Tests;

/// <summary>
/// Which folders of the game may know which: a folder has its namespace, and a use in a direction not named here fails. Constants are not
/// seen, since the compiler copies them.
/// </summary>
public class LayoutTests
{
    private const string Root = "Korvane.Game";
    /// <summary>
    /// Static fields are initialised in the order in which they are written. These groups must stay
    /// above _mayUse, and _services above _game, or the later ones would read null.
    /// </summary>
    private static readonly string[] _ground = ["Core"];
    private static readonly string[] _services = ["Social", "Chat", "Publisher", "Core"];
    /// <summary>
    /// Scenes and Cheats are not in this list, so these folders may not use them, while those two
    /// may use everything here and each other.
    /// </summary>
    private static readonly string[] _game =
    [
        "Profile", "Data", "Effects", "Combat", "Run", "Skills", "Loot", "Meta", "Heroes", "Modes", "Shop", "Menu",
        .. _services, "Ui",
    ];

    /// <summary>Each folder, and the others that it may use. Boot starts them all and has no folder.</summary>
    private static readonly Dictionary<string, string[]> _mayUse = new()
    {
        ["Core"] = [],
        ["Ui"] = _ground,
        ["Publisher"] = _ground,
        ["Social"] = _services,
        ["Chat"] = _services,
        ["Profile"] = _game, ["Data"] = _game, ["Effects"] = _game, ["Combat"] = _game, ["Run"] = _game, ["Skills"] = _game,
        ["Loot"] = _game, ["Meta"] = _game, ["Heroes"] = _game, ["Modes"] = _game, ["Shop"] = _game, ["Menu"] = _game,
        ["Scenes"] = [.. _game, "Cheats"],
        ["Cheats"] = [.. _game, "Scenes"],
    };

    /// <summary>Namespaces that are not called like their folder.</summary>
    private static readonly Dictionary<string, string> _otherNames = new()
    {
        ["OrvantaSocial"] = "Social", ["OrvantaSocial.Chat"] = "Chat", ["Missions"] = "Meta", ["Missions.Reflection"] = "Meta", ["Zelk.Stats"] = "Meta",
    };

    /// <summary>
    /// DeclaredOnly leaves inherited members to the type that declares them; otherwise one fault
    /// would be reported again for each derived type.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static
        | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Maps the number of an instruction to its description, which gives the size and the kind of
    /// operand that UsesOf needs to step through a method body.
    /// </summary>
    private static readonly Dictionary<short, OpCode> _codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void Folders_use_only_what_stands_below_them()
    {
        var faults = new SortedSet<string>();
        foreach (var type in typeof(GameBoot).Assembly.GetTypes())
        {
            if (FolderOf(type) is not { } folder) continue;
            if (!_mayUse.TryGetValue(folder, out var allowed))
            {
                // A folder without an entry is a fault in itself, and its uses are not searched,
                // since there is no list to hold them against.
                faults.Add($"{folder} has no place in {nameof(LayoutTests)}: say there which folders it may use.");
                continue;
            }
            foreach (var (used, member) in UsesOf(type))
                if (FolderOf(used) is { } other && other != folder && !allowed.Contains(other))
                    faults.Add($"{folder} may not use {other}: {NameOf(type, member)} uses {Outer(used).Name}.");
        }
        Assert.True(faults.Count == 0, $"{faults.Count} uses in a forbidden direction:\n{string.Join('\n', faults)}");
    }

    /// <summary>Null for what lies in no folder: Boot, and what the compiler or another library brings. A namespace that nobody named is its own.</summary>
    private static string? FolderOf(Type type)
    {
        // The assembly is compared first, so a use of the platform or of a library never counts as
        // a folder.
        if (type.Assembly != typeof(GameBoot).Assembly || type.Namespace is not { } name || name.Split('.')[0] is "System" or "Microsoft") return null;
        if (name == Root) return null;
        // "Korvane.Game.Shop.Offers" gives "Shop", and "Missions.Reflection" gives "Meta" through
        // _otherNames. An unlisted "Foo.Bar" comes back unchanged, has no entry in _mayUse and so
        // is reported.
        return name.StartsWith(Root + ".", StringComparison.Ordinal) ? name[(Root.Length + 1)..].Split('.')[0] : _otherNames.GetValueOrDefault(name, name);
    }

    /// <summary>What a reader finds in the file: the compiler names lambdas and routines after the method in pointed brackets.</summary>
    private static string NameOf(Type type, string member)
    {
        // The body of an iterator Run sits in a method MoveNext of a nested type like "<Run>d__5".
        // The member's name says nothing there, so the type's name is taken instead.
        if (!member.Contains('<') && type.Name.Contains('<')) member = type.Name;
        // "<Open>b__3_0" splits into "", "Open" and "b__3_0", which gives "Open". For "<>c" the
        // middle part is empty and the name stays as it is.
        if (member.Split('<', '>') is [_, { Length: > 0 } method, ..]) member = method;
        return Outer(type).Name + (member.Length > 0 ? "." + member : "");
    }

    /// <summary>
    /// Climbs to the outermost type, so closures and nested types are reported under the class that
    /// a reader can search for.
    /// </summary>
    private static Type Outer(Type type) => type.DeclaringType is { } outer ? Outer(outer) : type;

    private static IEnumerable<(Type Type, string Member)> UsesOf(Type type)
    {
        IEnumerable<(Type?, string)> uses =
        [
            (type.BaseType, ""), .. type.GetInterfaces().Select(each => ((Type?)each, "")),
            .. type.GetFields(Own).Select(field => ((Type?)field.FieldType, field.Name)),
            .. type.GetMethods(Own).Cast<MethodBase>().Concat(type.GetConstructors(Own))
                .SelectMany(method => UsesOf(method).Select(used => (used, method.Name))),
        ];
        // BaseType is null for an interface; Parts turns that into an empty list, so no check is
        // needed here.
        return uses.SelectMany(use => Parts(use.Item1).Select(part => (part, use.Item2)));
    }

    private static IEnumerable<Type?> UsesOf(MethodBase method)
    {
        if (method is MethodInfo { ReturnType: var result }) yield return result;
        foreach (var parameter in method.GetParameters()) yield return parameter.ParameterType;
        // Abstract and extern methods have no body; their signature has been yielded by now.
        if (method.GetMethodBody() is not { } body) yield break;
        foreach (var local in body.LocalVariables) yield return local.LocalType;

        var il = body.GetILAsByteArray()!;
        // Inside generic code a token may refer to a type parameter by its position, and
        // ResolveMember needs these arguments to resolve it.
        var typeArguments = method.DeclaringType!.GetGenericArguments();
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        // There is no step in the loop header: each pass moves past one instruction and then past
        // its operand. One wrong size would make the next pass read operand bytes as an
        // instruction.
        for (var at = 0; at < il.Length;)
        {
            // Instructions of two bytes begin with 0xFE. The bytes FE 06 become 0xFE06, which as a
            // short is -506, the form in which OpCode.Value holds it.
            var code = _codes[il[at] == 0xFE ? (short)(0xFE00 | il[at + 1]) : il[at]];
            at += code.Size;
            if (code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var member = method.Module.ResolveMember(BitConverter.ToInt32(il, at), typeArguments, methodArguments)!;
                // A type token is itself the use; a method or field counts as a use of the type
                // that declares it.
                yield return member as Type ?? member.DeclaringType;
                // A call such as Get<Enemy>() names Enemy only in its type arguments, which the
                // declaring type does not show.
                if (member is MethodInfo { IsGenericMethod: true } generic)
                    foreach (var argument in generic.GetGenericArguments()) yield return argument;
            }
            // A switch holds a count and then that many offsets of 4 bytes, so three targets take
            // 4 + 4 * 3 = 16 bytes. The remaining kinds, among them tokens, long branches and
            // 32-bit numbers, take 4.
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(il, at),
                _ => 4,
            };
        }
    }

    /// <summary>A list of arrays of enemies names the enemy.</summary>
    private static IEnumerable<Type> Parts(Type? type)
    {
        if (type is null) return [];
        // Covers arrays, references and pointers. List<Enemy[]> yields Enemy and then the list
        // itself, which FolderOf drops because it belongs to another assembly.
        if (type.HasElementType) return Parts(type.GetElementType());
        return type.IsConstructedGenericType ? type.GetGenericArguments().SelectMany(Parts).Append(type) : [type];
    }
}
