using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Solmira.Engine.Drawing;

namespace Solmira.Engine.Animation;

/// <summary>The ways in which a rig's rest pose is cropped to a picture.</summary>
public enum Portrait
{
    Full,
    Bust,
    Head,
}

/// <summary>A cut-out figure: parts on bones, and the clips that move them. It never changes, so skeletons share it.</summary>
public sealed class Rig
{
    private readonly Lazy<RigPart[]> m_parts;
    private readonly string[] m_skins;
    private readonly Dictionary<string, RigClip> m_clipsByName;
    private readonly Dictionary<string, (int Bone, Vector2 Position)> m_points = [];
    private readonly Dictionary<Portrait, Sprite> m_portraits = [];

    /// <param name="readSet">Gives the JSON text of a shared clip set by its name.</param>
    public Rig(string key, string svg, string json, Func<string, string> readSet)
    {
        var definition = JsonConvert.DeserializeObject<RigDefinition>(json) ?? new();
        var drawing = new RigDrawing(key, svg, new Vector2(definition.Feet));
        Key = key;
        Scale = definition.Scale;
        Bones = drawing.Bones;
        m_skins = drawing.Skins;
        Clips = ClipReader.Read(
            [.. definition.Sets.Select(readSet).Select(JObject.Parse), definition.Clips],
            drawing.FindBone
        );
        m_clipsByName = Clips.ToDictionary(clip => clip.Name);
        m_parts = new(drawing.CutOut);
        AddPoints(definition, drawing);
        AddPortraits(definition, drawing.RestPose);
        var full = GetPortrait(Portrait.Full).Area;
        Frame = new Rect(full.Left, full.Top, full.Width, full.Height);
    }

    public string Key { get; }

    /// <summary>Board pixels to one unit of the rig's picture.</summary>
    public float Scale { get; }

    /// <summary>In the order in which they are stored.</summary>
    public IReadOnlyList<RigClip> Clips { get; }

    internal Vector2 Feet => Bones[0].Pivot;

    /// <summary>The box of the picture that holds the whole figure at rest.</summary>
    internal Rect Frame { get; }

    internal IReadOnlyList<Bone> Bones { get; }

    /// <summary>Cut out when first needed.</summary>
    internal RigPart[] Parts => m_parts.Value;

    public RigClip? FindClip(string name) => m_clipsByName.GetValueOrDefault(name);

    /// <summary>A rig whose parts name no skin looks the same in all, and so has them all.</summary>
    public bool HasSkin(string name) => m_skins.Length == 0 || m_skins.Contains(name);

    public Sprite GetPortrait(Portrait kind) => m_portraits[kind];

    /// <summary>Whether the rig has a point or a bone of this name; a bone stands for its pivot.</summary>
    public bool HasPoint(string name) => m_points.ContainsKey(name);

    /// <summary>Where a point lies at rest, in board pixels from the feet, Y up, facing right.</summary>
    public Vector2 GetRestPoint(string name) => (FindPoint(name).Position - Feet) * new Vector2(Scale, -Scale);

    public override string ToString() => Key;

    internal (int Bone, Vector2 Position) FindPoint(string name) =>
        m_points.TryGetValue(name, out var point)
            ? point
            : throw new ArgumentException($"The rig \"{Key}\" has no point \"{name}\".", nameof(name));

    private void AddPoints(RigDefinition definition, RigDrawing drawing)
    {
        for (var bone = 0; bone < Bones.Count; bone++)
            m_points[Bones[bone].Name] = (bone, Bones[bone].Pivot);

        foreach (var (name, point) in definition.Points)
        {
            if (
                point is not [{ } boneName, { } x, { } y]
                || drawing.FindBone((string)boneName!) is not (>= 0 and var bone)
            )
                throw new FormatException($"The point \"{name}\" is not [BONE, X, Y] with a bone of the rig.");
            m_points[name] = (bone, new Vector2((float)x, (float)y));
        }
    }

    private void AddPortraits(RigDefinition definition, Sprite restPose)
    {
        foreach (var kind in Enum.GetValues<Portrait>())
        {
            var sprite = definition.Portraits.GetValueOrDefault(kind) is [var x, var y, var width, var height]
                ? restPose.Crop(x, y, width, height)
                : restPose;
            m_portraits[kind] = sprite with { Name = $"{Key}/{kind}" };
        }
    }
}
