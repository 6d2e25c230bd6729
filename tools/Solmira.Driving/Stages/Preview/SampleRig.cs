using Newtonsoft.Json.Linq;

namespace Solmira.Driving.Stages.Preview;

/// <summary>The guard of the campaign, with other clips made from those that he has.</summary>
internal static class SampleRig
{
    /// <param name="clips">By name.</param>
    /// <param name="parts">Drawn over him, as in a rig's picture.</param>
    public static Rig Make(string key, JObject clips, string parts = "")
    {
        var definition = JObject.Parse(Read("glof.json"));
        definition.Merge(new JObject { ["clips"] = clips });
        return new Rig(key, Read("glof.svg").Replace("</svg>", $"{parts}</svg>"), definition.ToString(), ReadSet);
    }

    /// <summary>A copy of one of his blows, to be changed.</summary>
    public static JToken CopyClip(string name) => JObject.Parse(ReadSet("slash"))[name]!;

    private static string ReadSet(string name) => Read($"clips/{name}.json");

    private static string Read(string file) =>
        File.ReadAllText(Path.Combine(Runtime.Current.Host.ContentFolder, "rigs", file));
}
