using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvane.Server.Tests.Api;

/// <summary>What no game would send.</summary>
internal static class Nonsense
{
    private static readonly JToken[] s_values =
    [
        JValue.CreateNull(),
        "",
        "\0",
        "\ud800' --%2F..",
        new string('x', 5000),
        -1,
        int.MaxValue,
        long.MinValue,
        -1.7e308,
        true,
        "9999-12-31T23:59:59.9999999Z",
        new JObject { ["$type"] = "System.Object", ["a"] = long.MaxValue },
        new JArray(JValue.CreateNull()),
    ];

    // Half a surrogate pair can travel only as an escape.
    private static readonly JsonSerializerSettings s_escaping = new()
    {
        StringEscapeHandling = StringEscapeHandling.EscapeNonAscii,
    };

    /// <summary>The body with each of its values in turn replaced by each piece of nonsense.</summary>
    public static IEnumerable<string> In(string body)
    {
        var root = JObject.Parse(body);
        foreach (var place in root.Descendants().OfType<JProperty>().ToList())
        {
            var sense = place.Value;
            foreach (var value in s_values)
            {
                place.Value = value;
                yield return JsonConvert.SerializeObject(root, s_escaping);
            }
            place.Value = sense;
        }
    }
}
