using System.CommandLine;
using System.Globalization;

namespace Solmira.Lab;

/// <summary>Options that take a number, and refuse anything else in plain words.</summary>
internal static class NumberOptions
{
    public static Option<int> Whole(string name, string description, int byDefault) =>
        Of(name, description, byDefault, "a whole number");

    public static Option<T> Of<T>(string name, string description, T byDefault, string expected)
        where T : struct, IParsable<T> =>
        new(name)
        {
            Description = description,
            HelpName = "number",
            DefaultValueFactory = _ => byDefault,
            CustomParser = result =>
            {
                if (!T.TryParse(result.Tokens[0].Value, CultureInfo.InvariantCulture, out var number))
                    result.AddError($"{name} is {expected}.");
                return number;
            },
        };
}
