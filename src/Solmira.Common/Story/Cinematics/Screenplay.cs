using System.Xml.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Solmira.Common.Story.Cinematics;

/// <summary>A file of content/cinematics: who and what is in the picture, and the clips that move them.</summary>
internal sealed record Screenplay
{
    /// <summary>The size of the story's backdrops, in whose pixels a screenplay is measured.</summary>
    public static readonly Vector2 Frame = new(2560, 1440);

    /// <summary>By name, back to front, parents before their children.</summary>
    [JsonProperty("cast")]
    public OrderedDictionary<string, CastMember> Cast { get; init; } = [];

    /// <summary>In playing order, written like a rig's, with the cast as the bones.</summary>
    [JsonProperty("clips")]
    public JObject Clips { get; init; } = [];

    public static IEnumerable<string> Keys =>
        Directory.GetFiles(Folder, "*.json").Select(file => Path.GetFileNameWithoutExtension(file));

    private static string Folder => Path.Combine(Runtime.Current.Host.ContentFolder, "cinematics");

    public static Screenplay Read(string key) =>
        JsonConvert.DeserializeObject<Screenplay>(File.ReadAllText(Path.Combine(Folder, $"{key}.json")))!;

    /// <summary>A rig that draws nothing and has a bone for each member of the cast.</summary>
    public Rig ToRig()
    {
        var bones = Cast.Select(member => new XElement(
            "g",
            new XAttribute("id", member.Key),
            new XAttribute("data-alpha", member.Value.IsHidden ? 0 : 1)
        ));
        var svg = new XElement("svg", new XAttribute("viewBox", $"0 0 {Frame.X} {Frame.Y}"), bones);
        return new Rig(nameof(Screenplay), svg.ToString(), new JObject { ["clips"] = Clips }.ToString(), _ => "");
    }
}

/// <summary>A figure, a picture, or with neither a group or an anchor for particles.</summary>
internal sealed record CastMember
{
    [JsonProperty("parent")]
    public string? Parent { get; init; }

    /// <summary>A figure's feet, or the middle of anything else, with y down; where its parent is if left out.</summary>
    [JsonProperty("at")]
    public float[]? At { get; init; }

    [JsonProperty("rig")]
    public string? Rig { get; init; }

    [JsonProperty("picture")]
    public string? Picture { get; init; }

    /// <summary>The left, top, right and bottom of what a window of any shape must show of a backdrop.</summary>
    [JsonProperty("shows")]
    public float[]? Shows { get; init; }

    /// <summary>Pixels of the frame to one of its own.</summary>
    [JsonProperty("size")]
    public float Size { get; init; } = 1;

    [JsonProperty("faces_left")]
    public bool FacesLeft { get; init; }

    [JsonProperty("tint")]
    public string Tint { get; init; } = "#FFFFFF";

    /// <summary>Until a clip gives it an alpha.</summary>
    [JsonProperty("hidden")]
    public bool IsHidden { get; init; }
}
