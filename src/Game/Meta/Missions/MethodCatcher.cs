namespace Missions.Reflection;

/// <summary>A named question to something in the game, with fixed arguments. The answer is a number; yes is 1.</summary>
public sealed class MethodCatcher(object target, string methodName, params SerializableParameter[] parameters)
{
    private Func<object, object?[], double>? _method;
    private object?[] _parameters = [];

    public void Catch()
    {
        _method = MissionQueries.Find(target.GetType(), methodName)
            ?? throw new MissingMethodException($"No method named {methodName} found on target {target.GetType().Name}");
        _parameters = Array.ConvertAll(parameters, static p => p.Value);
    }

    public double Invoke() => (_method ?? throw new InvalidOperationException($"{methodName} is not bound yet."))(target, _parameters);
}

/// <summary>What arguments may be. From <see cref="Object"/> on all are references.</summary>
public enum ParameterTypes
{
    Integer, Float, String, Boolean, Vector2, Vector3, Enum, Quaternion, Color, Rect, Bounds, LayerMask, AnimationCurve, Gradient, Object, Last = 31,
}

/// <summary>A constant of one of these kinds. Plain numbers, texts and truths become one by themselves.</summary>
public readonly record struct SerializableParameter
{
    public SerializableParameter(ParameterTypes type, object? value)
    {
        if (type is < ParameterTypes.Integer or > ParameterTypes.Last)
            throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such kind of argument.");
        (Type, Value) = (type, value);
    }

    public ParameterTypes Type { get; }
    public object? Value { get; }

    public static implicit operator SerializableParameter(int value) => new(ParameterTypes.Integer, value);
    public static implicit operator SerializableParameter(float value) => new(ParameterTypes.Float, value);
    public static implicit operator SerializableParameter(string value) => new(ParameterTypes.String, value);
    public static implicit operator SerializableParameter(bool value) => new(ParameterTypes.Boolean, value);

    public override string ToString() => Value?.ToString() ?? "";
}
