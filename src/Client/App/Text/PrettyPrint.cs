/*
 * Turns a tree of dictionaries, lists and plain values into text by recursion. Append picks the
 * form for a value, and hands containers to Enclose, which calls back into Append for each entry
 * one level deeper. All the local functions write to the same StringBuilder, so the order of calls
 * is the order of the output.
 */
using System.Collections;
using System.Text;

namespace Glyphora.Client;

/// <summary>Parsed JSON as indented text, for logs and debug pages.</summary>
public static class PrettyPrint
{
    /// <param name="types">Whether plain values are followed by the name of their type.</param>
    public static string PrintJSON(object? value, bool types = false, bool singleLineOutput = false)
    {
        var text = new StringBuilder();
        Append(value, 0);
        return text.ToString();

        void Append(object? value, int level)
        {
            // The order of cases matters: a string is also IEnumerable and would be listed by
            // characters, and a dictionary would be listed as pairs.
            switch (value)
            {
                case null:
                    text.Append("null");
                    break;
                case string:
                    text.Append('"').Append(value).Append('"');
                    break;
                case char:
                    text.Append('\'').Append(value).Append('\'');
                    break;
                case IDictionary members:
                    Enclose('{', '}', members.Keys, level, key =>
                    {
                        Append(key, level + 1);
                        text.Append(" : ");
                        Append(members[key!], level + 1);
                    });
                    break;
                case IEnumerable elements:
                    Enclose('[', ']', elements, level, element => Append(element, level + 1));
                    break;
                default:
                    text.Append(value);
                    if (types)
                        text.Append(" (").Append(value.GetType().Name).Append(')');
                    break;
            }
        }

        void Enclose(char open, char close, IEnumerable entries, int level, Action<object?> append)
        {
            text.Append(open);
            var isFirst = true;
            foreach (var entry in entries)
            {
                if (!isFirst)
                    text.Append(',');
                isFirst = false;
                Break(level + 1);
                append(entry);
            }

            // Runs for an empty container too, so an empty list becomes an opening bracket, a line
            // break and a closing bracket.
            Break(level);
            text.Append(close);
        }

        // On a single line, the break and each level of indent become one space: a list of 1 and 2
        // gives "[  1,  2 ]".
        void Break(int level) =>
            text.Append(singleLineOutput ? ' ' : '\n').Append(singleLineOutput ? ' ' : '\t', level);
    }
}
