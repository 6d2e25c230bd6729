using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using Newtonsoft.Json;

namespace Corvane.Server.Api;

/// <summary>
/// Reads a request record and refuses it unless it is what its type promises, so handlers can trust it.
/// </summary>
internal static class RequestBody
{
    private const int MAX_BYTES = 8 * 1024 * 1024;
    private const int MAX_ELEMENTS = 10_000;
    private const int MAX_NAME_LENGTH = 512;

    private static readonly ConcurrentDictionary<Type, (PropertyInfo Property, bool IsRequired)[]> s_members = new();

    public static async Task<T> Read<T>(HttpRequest request)
    {
        var record = Parse<T>(await ReadText(request)) ?? throw Refusal.BadRequest("The body must be a JSON object.");
        Check(record, "The body");
        return record;
    }

    /// <summary>A key, name or id that is going to be stored.</summary>
    public static string Name(string? text, string what, int maxLength = MAX_NAME_LENGTH) =>
        string.IsNullOrWhiteSpace(text) || text.Length > maxLength || text.Any(char.IsControl)
            ? throw Refusal.BadRequest($"{what} must be 1 to {maxLength} printable characters.")
            : text;

    public static string? OptionalName(string? text, string what) =>
        string.IsNullOrWhiteSpace(text) ? null : Name(text, what);

    private static async Task<string> ReadText(HttpRequest request)
    {
        // Counted here and not by the web server, which would hang up on a sender before it could read the refusal.
        using var body = new MemoryStream();
        var buffer = new byte[16 * 1024];
        while (await request.Body.ReadAsync(buffer, request.HttpContext.RequestAborted) is > 0 and var count)
        {
            if (body.Length + count > MAX_BYTES)
                throw new Refusal(StatusCodes.Status413PayloadTooLarge, $"The body is over {MAX_BYTES} bytes.");
            body.Write(buffer, 0, count);
        }
        return body.Length == 0 ? "{}" : Encoding.UTF8.GetString(body.GetBuffer(), 0, (int)body.Length);
    }

    private static T? Parse<T>(string json)
    {
        try
        {
            return Wire.Read<T>(json);
        }
        catch (Exception e)
            when (e
                    is JsonException
                        or ArgumentException
                        or FormatException
                        or OverflowException
                        or InvalidCastException
            )
        {
            throw Refusal.BadRequest("The body is not the JSON that this operation takes.");
        }
    }

    private static void Check(object? value, string name)
    {
        switch (value)
        {
            case null:
                throw Refusal.BadRequest($"{name} is missing or holds null.");
            case double number when !double.IsFinite(number):
            case Enum when !Enum.IsDefined(value.GetType(), value):
            case ICollection { Count: > MAX_ELEMENTS }:
                throw Refusal.BadRequest($"{name} is out of range.");
            case ICollection elements:
                foreach (var element in elements is IDictionary map ? map.Values : elements)
                    Check(element, name);
                break;
            case not (string or ValueType):
                CheckMembers(value);
                break;
        }
    }

    private static void CheckMembers(object record)
    {
        foreach (var (property, isRequired) in s_members.GetOrAdd(record.GetType(), MembersOf))
        {
            var value = property.GetValue(record);
            if (value is not null || isRequired)
                Check(value, property.Name);
        }
    }

    private static (PropertyInfo, bool)[] MembersOf(Type type)
    {
        var nullability = new NullabilityInfoContext();
        return
        [
            .. type.GetProperties()
                .Where(property => property.PropertyType != typeof(object))
                .Where(property => !property.IsDefined(typeof(JsonIgnoreAttribute))) // It travels in the path.
                .Select(property => (property, nullability.Create(property).ReadState == NullabilityState.NotNull)),
        ];
    }
}
