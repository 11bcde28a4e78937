/*
 * Evaluates a condition in three passes: Tokenize cuts the text into tokens, ToPostfix puts
 * operators behind their operands, and Evaluate runs the result on a stack of values. Names are
 * looked up in the caller's context. The class keeps no state between calls but the fixed
 * precedence table. With level 25, "level >= 20" becomes "level 20 >=", then 25 >= 20, then true.
 */
using System.Globalization;
using System.Text;

namespace Korvane.Game.Publisher;

/// <summary>
/// Reads the conditions that the server writes, like <c>level >= 20 &amp;&amp; !isBuyer</c>. Whatever it cannot read is false.
/// All operators group to the left, "!" included.
/// </summary>
public static class ExpressionParser
{
    private enum TokenType { Number, String, Boolean, Identifier, Operator, LeftParen, RightParen }

    private readonly record struct Token(TokenType Type, string Value);

    /// <summary>
    /// A higher number binds tighter, so "a || b &amp;&amp; c" reads as "a || (b &amp;&amp; c)".
    /// Classify also knows operators by this table, so a new one needs an entry here, its
    /// characters in Tokenize and a case in Apply or Evaluate.
    /// </summary>
    private static readonly Dictionary<string, int> OperatorPrecedence = new()
    {
        ["||"] = 1, ["&&"] = 2, ["=="] = 3, ["!="] = 3, ["<"] = 4, [">"] = 4, ["<="] = 4, [">="] = 4, ["!"] = 5,
    };

    /// <summary>
    /// An unknown name, a missing operand or a text that is no boolean raises an exception in the
    /// passes below, and the listed kinds end here as false. Other kinds reach the caller.
    /// </summary>
    public static bool EvaluateExpression(IReadOnlyDictionary<string, object?> context, string expression)
    {
        try
        {
            return Evaluate(context, ToPostfix(Tokenize(expression)));
        }
        catch (Exception error) when (
            error is InvalidOperationException or FormatException or InvalidCastException or KeyNotFoundException or OverflowException)
        {
            return false;
        }
    }

    private static List<Token> Tokenize(string expression)
    {
        var tokens = new List<Token>();
        var word = new StringBuilder();
        var (isText, isOperator) = (false, false);
        foreach (var c in expression)
        {
            if (c == '"')
            {
                // A closing quote adds its text even when it is empty; an opening quote first ends
                // the word before it. Spaces, brackets and operator signs between quotes are plain
                // text.
                if (isText) tokens.Add(new Token(TokenType.String, word.ToString()));
                else EndWord();
                word.Clear();
                isText = !isText;
            }
            else if (isText) word.Append(c);
            else if (char.IsWhiteSpace(c)) EndWord();
            else if (c is '(' or ')')
            {
                EndWord();
                tokens.Add(new Token(c == '(' ? TokenType.LeftParen : TokenType.RightParen, c.ToString()));
            }
            else if ("!&<=>|".Contains(c, StringComparison.Ordinal))
            {
                // Operators have at most two characters, so a third sign starts a new one: "a&&!b"
                // gives "a", "&&", "!" and "b". In "level>=20" the ">" ends the word "level", and
                // "=" then joins the ">".
                if (!isOperator || word.Length > 1) EndWord();
                isOperator = true;
                word.Append(c);
            }
            else
            {
                if (isOperator) EndWord();
                word.Append(c);
            }
        }
        EndWord();
        return tokens;

        void EndWord()
        {
            if (word.Length > 0) tokens.Add(Classify(word.ToString()));
            word.Clear();
            isOperator = false;
        }
    }

    /// <summary>
    /// Signs that are not in the table, such as a single "=", fall through to Identifier. Their
    /// lookup then fails, which makes the whole condition false.
    /// </summary>
    private static Token Classify(string word) => new(
        OperatorPrecedence.ContainsKey(word) ? TokenType.Operator
        : word is "true" or "false" ? TokenType.Boolean
        : double.TryParse(word, out _) ? TokenType.Number
        : TokenType.Identifier, word);

    private static List<Token> ToPostfix(List<Token> tokens)
    {
        var output = new List<Token>();
        var waiting = new Stack<Token>();
        foreach (var token in tokens)
            switch (token.Type)
            {
                case TokenType.Operator:
                    // Waiting operators that bind as tightly or tighter go out first, which is
                    // what groups equals to the left. A left bracket is no operator and stops the
                    // loop, so operators outside the brackets keep waiting.
                    while (waiting.TryPeek(out var top) && top.Type == TokenType.Operator && OperatorPrecedence[top.Value] >= OperatorPrecedence[token.Value])
                        output.Add(waiting.Pop());
                    waiting.Push(token);
                    break;
                case TokenType.LeftParen:
                    waiting.Push(token);
                    break;
                case TokenType.RightParen:
                    while (waiting.TryPop(out var inner) && inner.Type != TokenType.LeftParen) output.Add(inner);
                    break;
                default:
                    output.Add(token);
                    break;
            }
        // A stack lists its newest item first, so the operators leave in the order in which they
        // must be applied: "a && !b" ends as "a b ! &&".
        output.AddRange(waiting);
        return output;
    }

    private static bool Evaluate(IReadOnlyDictionary<string, object?> context, List<Token> postfix)
    {
        var values = new Stack<object?>();
        foreach (var (type, text) in postfix)
            switch (type)
            {
                case TokenType.Number: values.Push(double.Parse(text, CultureInfo.CurrentCulture)); break;
                case TokenType.String: values.Push(text); break;
                case TokenType.Boolean: values.Push(text == "true"); break;
                case TokenType.Identifier: values.Push(context[text]); break;
                case TokenType.Operator when text == "!": values.Push(!IsTrue(values.Pop())); break;
                case TokenType.Operator:
                    // The right operand was pushed last and so comes off first; swapping the two
                    // would turn "<" and ">" around.
                    var right = values.Pop();
                    values.Push(Apply(text, values.Pop(), right));
                    break;
                // A bracket that is never closed changes nothing.
            }
        // A complete condition leaves exactly one value. Empty text leaves none and "a b" leaves
        // two, and both are false.
        return values.Count == 1 && IsTrue(values.Pop());
    }

    /// <summary>
    /// Null is false and a number is true unless it is zero. A text must spell true or false, or
    /// the conversion throws and the whole condition becomes false.
    /// </summary>
    private static bool IsTrue(object? value) => Convert.ToBoolean(value, CultureInfo.InvariantCulture);

    /// <summary>
    /// Both operands are already on the stack by now, so "true || unknown" is false as a whole: the
    /// lookup of the unknown name fails before "||" is applied. The last case serves "&gt;=", so a
    /// new sign needs its own case above it.
    /// </summary>
    private static bool Apply(string sign, object? left, object? right) => sign switch
    {
        "&&" => IsTrue(left) && IsTrue(right),
        "||" => IsTrue(left) || IsTrue(right),
        "==" => AreEqual(left, right),
        "!=" => !AreEqual(left, right),
        "<" => Compare(left, right) < 0,
        ">" => Compare(left, right) > 0,
        "<=" => Compare(left, right) <= 0,
        _ => Compare(left, right) >= 0,
    };

    /// <summary>
    /// Numbers of different types are compared as doubles, so int 20 equals double 20. A number
    /// never equals a text, even "20".
    /// </summary>
    private static bool AreEqual(object? left, object? right) => Number(left) is { } a && Number(right) is { } b ? a.Equals(b) : Equals(left, right);

    /// <summary>
    /// Null ranks below every value and equals null. Values that cannot be ordered count as equal,
    /// so "&lt;=" and "&gt;=" hold for them. Different types are compared as text: the number 5
    /// ranks above the text "10".
    /// </summary>
    private static int Compare(object? left, object? right)
    {
        if (left is null || right is null) return (left is null ? 0 : 1) - (right is null ? 0 : 1);
        if (Number(left) is { } a && Number(right) is { } b) return a.CompareTo(b);
        if (left is not IComparable comparable || right is not IComparable) return 0;
        return left.GetType() == right.GetType() ? comparable.CompareTo(right)
            : string.CompareOrdinal(Convert.ToString(left, CultureInfo.InvariantCulture), Convert.ToString(right, CultureInfo.InvariantCulture));
    }

    private static double? Number(object? value) => value is int or long or float or double ? Convert.ToDouble(value, CultureInfo.InvariantCulture) : null;
}
