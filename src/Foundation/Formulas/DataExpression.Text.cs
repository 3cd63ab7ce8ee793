using System.Globalization;

namespace Brix;

public partial interface DataExpression
{
    /// <summary>
    /// Reads a formula from left to right into a tree. Two levels of operators, each grouping from the left; of two
    /// operands without an operator between them only the first counts.
    /// </summary>
    internal struct Text(string text)
    {
        /// <summary>A sum nests to the left, so the length bounds how deep an evaluation goes.</summary>
        public const int MaxLength = 4096;

        public const int MaxDepth = 64;

        private int i;
        private int depth;

        /// <summary>
        /// The characters that end the part being read: none, or those of the group, index or argument.
        /// </summary>
        private string end = "";

        public DataExpression Parse()
        {
            if (text.Length > MaxLength) throw Error($"longer than {MaxLength} characters");
            return Part("") ?? throw Error("the formula is empty");
        }

        private DataExpression? Part(string endings)
        {
            string outer = end;
            end = endings;
            Enter();
            DataExpression? top = null;
            while (!AtEnd)
            {
                char c = text[i];
                if (c == ' ') i++;
                else if (IsOperator(c)) top = Operator(top);
                else Place(ref top, Operand());
            }
            depth--;
            end = outer;
            return top;
        }

        private DataExpression? Operator(DataExpression? top)
        {
            char sign = text[i];
            if (AwaitsOperand(top))
            {
                Place(ref top, Operand());
                return top;
            }
            i++;
            if (top is Operation operation && Operation.Order(operation.Sign) < Operation.Order(sign))
            {
                operation.Right = new Operation(sign, operation.Right);
                return operation;
            }
            return new Operation(sign, top);
        }

        private static bool AwaitsOperand(DataExpression? top)
        {
            var operation = top as Operation;
            while (operation?.Right is Operation right) operation = right;
            return operation is { Left: not null, Right: null };
        }

        private static void Place(ref DataExpression? top, DataExpression operand)
        {
            if (top is null) top = operand;
            else top.TrySetRight(operand);
        }

        /// <summary>One number, name, call or group with the signs and casts before it.</summary>
        private DataExpression Operand()
        {
            SkipBlanks();
            if (AtEnd) throw Error("a value is missing at the end");
            char c = text[i];
            if (char.IsAsciiDigit(c)) return Number();
            if (c == '(') return Group();
            if (c == '[') throw Error("only a name can stand before \"[\"");
            if (!IsOperator(c)) return Name();
            if (c is not ('+' or '-')) throw new FormatException($"문법오류:{typeof(Text)}");

            i++;
            Enter();
            DataExpression operand = Operand();
            depth--;
            return c == '-' ? new Negate(operand) : operand;
        }

        private Constant Number()
        {
            int start = i;
            while (i < text.Length && (char.IsAsciiDigit(text[i]) || text[i] == '.')) i++;
            string number = text[start..i];
            if (number.Contains('.')) return new Constant(StringExtention.ToDouble(number));
            return long.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out long value)
                ? new Constant(value)
                : throw Error($"{number} is too large");
        }

        private DataExpression Group()
        {
            i++;
            int close = i;
            while (close < text.Length && (text[close] == ' ' || char.IsLetter(text[close]))) close++;
            if (close == text.Length || text[close] == ')')
            {
                ReadOnlySpan<char> word = text.AsSpan(i, close - i);
                int type = KindIn(word);
                bool isConstant = word.Contains("Constant", StringComparison.Ordinal);
                if (type >= 0 || isConstant)
                {
                    i = Math.Min(close + 1, text.Length);
                    Enter();
                    DataExpression operand = Operand();
                    depth--;
                    return type >= 0 ? new Cast(operand, (INumerics.Type)type) : new CastConstant(operand);
                }
            }
            DataExpression child = Part(")") ?? throw Error("a group is empty");
            i++;
            return new Parenthese(child);
        }

        private static int KindIn(ReadOnlySpan<char> word)
        {
            int type = INumerics.TypeString.Length - 1;
            while (type >= 0 && !word.Contains(INumerics.TypeString[type], StringComparison.OrdinalIgnoreCase)) type--;
            return type;
        }

        private DataExpression Name()
        {
            string name;
            if (text[i] == '"')
            {
                int close = text.IndexOf('"', i + 1);
                if (close < 0) throw Error("a quoted name has no closing quote");
                name = text[(i + 1)..close];
                i = close + 1;
            }
            else
            {
                int start = i++;
                while (!AtEnd && !Sign.Contains(text[i])) i++;
                name = text[start..i];
                if (Functions.ContainsKey(name)) return new Function(name, new Arguments(name, ArgumentNodes()));
            }
            SkipBlanks();
            if (AtEnd || text[i] != '[') return new Parameter(name);

            i++;
            DataExpression index = Part("]") ?? throw Error("an index is empty");
            i++;
            return new DataArray(name, index);
        }

        /// <summary>An argument left empty stays missing, and so does one that the text breaks off in.</summary>
        private DataExpression?[] ArgumentNodes()
        {
            SkipBlanks();
            if (AtEnd || text[i] != '(') return [];
            var arguments = new List<DataExpression?>();
            while (i < text.Length && text[i] != ')')
            {
                i++;
                DataExpression? argument = Part(",)");
                bool isOnlyOne = arguments.Count == 0 && i < text.Length && text[i] == ')';
                if (i < text.Length && !(isOnlyOne && argument is null)) arguments.Add(argument);
            }
            i++;
            return [.. arguments];
        }

        private readonly bool AtEnd => i >= text.Length || end.Contains(text[i]);

        private static bool IsOperator(char c) => c is '+' or '-' or '*' or '/' or '%' or ':';

        private void SkipBlanks()
        {
            while (i < text.Length && text[i] == ' ') i++;
        }

        private void Enter()
        {
            if (++depth > MaxDepth) throw Error($"nested deeper than {MaxDepth}");
        }

        private readonly FormatException Error(string reason) =>
            new($"문법오류:{reason}: {(text.Length > 100 ? text[..100] + "…" : text)}");
    }
}
