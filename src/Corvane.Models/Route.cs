using System.Globalization;
using System.Text.RegularExpressions;

namespace Corvane.Models;

/// <summary>A verb and an address template, with the values that fill its placeholders from left to right.</summary>
public sealed partial record Route(HttpMethod Method, string Template, IReadOnlyList<object?> Values)
{
    public static Route Get(string template, params object?[] values) => new(HttpMethod.Get, template, values);

    public static Route Post(string template, params object?[] values) => new(HttpMethod.Post, template, values);

    public static Route Put(string template, params object?[] values) => new(HttpMethod.Put, template, values);

    public static Route Delete(string template, params object?[] values) => new(HttpMethod.Delete, template, values);

    /// <summary>This route with one more query parameter.</summary>
    public Route Query(string key, object? value) =>
        new(Method, $"{Template}{(Template.Contains('?') ? '&' : '?')}{key}={{}}", [.. Values, value]);

    /// <summary>Adds the parameter only when its text is not blank.</summary>
    public Route OptionalQuery(string key, string? value) =>
        string.IsNullOrWhiteSpace(value) ? this : Query(key, value);

    /// <summary>Values may come from other players, so each is escaped and can never change the request.</summary>
    public Uri ToUri()
    {
        var next = 0;
        var queryStart = Template.IndexOf('?');
        var address = Placeholder()
            .Replace(Template, match => Escape(Values[next++], inPath: queryStart < 0 || match.Index < queryStart));
        return new Uri(address, UriKind.Relative);
    }

    private static string Escape(object? value, bool inPath)
    {
        var text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        return inPath && text is "." or ".."
            ? throw new ArgumentException($"'{text}' cannot be a path segment.", nameof(value))
            : Uri.EscapeDataString(text);
    }

    [GeneratedRegex(@"\{\w*\}")]
    private static partial Regex Placeholder();
}
