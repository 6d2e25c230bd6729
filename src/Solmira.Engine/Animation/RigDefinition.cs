/*
 * Json.NET fills this from a rig's JSON and the constructor of Rig reads it; a property absent
 * from the JSON keeps its default.
 */
using Newtonsoft.Json.Linq;

namespace Solmira.Engine.Animation;

/// <summary>A rig's JSON file as it is written.</summary>
internal sealed class RigDefinition
{
    public string[] Sets { get; init; } = [];

    public float Scale { get; init; } = 1;

    public float[] Feet { get; init; } = [128, 240];

    public Dictionary<string, JArray> Points { get; init; } = [];

    public Dictionary<Portrait, float[]> Portraits { get; init; } = [];

    public JObject Clips { get; init; } = [];
}
