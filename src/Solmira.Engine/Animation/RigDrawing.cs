/*
 * Reads the top-level g elements of an SVG as both bones and drawable parts, tied together by id
 * and data attributes. The constructor builds the bone list first, because the orphan check and
 * the rest pose look bones up by name. Rig calls CutOut only when parts are first needed, so the
 * parsed elements are kept until then.
 */
using System.Globalization;
using System.Xml.Linq;
using Solmira.Engine.Drawing;
using Solmira.Engine.Drawing.Motion;

namespace Solmira.Engine.Animation;

/// <summary>One cut-out piece. Its sprite lies where it does in the rig's picture, with Y turned up.</summary>
/// <param name="Skin">The only skin that has it; null if all do but some.</param>
/// <param name="ReplacedIn">The skins in which another part is shown instead.</param>
internal sealed record RigPart(int Bone, string? Skin, string[] ReplacedIn, Sprite Sprite)
{
    /// <summary>
    /// With no skin chosen, only parts without a skin show; with "red", a plain part gives way if
    /// "red" is in ReplacedIn.
    /// </summary>
    public bool IsIn(string? skin) => Skin is null ? !ReplacedIn.Contains(skin) : Skin == skin;
}

/// <summary>A rig's SVG file, taken apart into bones and pictures.</summary>
internal sealed class RigDrawing
{
    private const string ROOT_BONE = "root";

    private readonly string m_key;
    private readonly XElement m_svg;
    private readonly XElement[] m_groups;
    private readonly List<Bone> m_bones;

    public RigDrawing(string key, string svg, Vector2 feet)
    {
        m_key = key;
        m_svg = XElement.Parse(svg);
        m_groups = [.. m_svg.Elements(m_svg.Name.Namespace + "g")];
        m_bones = [new(ROOT_BONE, -1, feet, 1)];

        // Breadth first, so that every parent precedes its children.
        for (var parent = 0; parent < m_bones.Count && m_bones.Count <= m_groups.Length; parent++)
        {
            // The query walks the groups, not the bones, so adding bones while it runs is allowed.
            // A group without a pivot turns about the feet.
            foreach (var group in m_groups.Where(group => ParentOf(group) == m_bones[parent].Name))
                m_bones.Add(new(IdOf(group), parent, PivotOf(group) ?? feet, AlphaOf(group)));
        }
        // Groups that name an unknown parent, or whose parents form a ring, are never reached by
        // the loop and are caught here.
        if (m_groups.FirstOrDefault(group => FindBone(IdOf(group)) < 0) is { } orphan)
            throw new FormatException($"The parents of \"{IdOf(orphan)}\" do not lead to the root.");

        RestPose = Draw(key, m_groups.Where(IsShownAtRest));
    }

    public IReadOnlyList<Bone> Bones => m_bones;

    public Sprite RestPose { get; }

    public string[] Skins => [.. m_groups.Select(SkinOf).OfType<string>().Distinct()];

    public int FindBone(string name) => m_bones.FindIndex(bone => bone.Name == name);

    /// <summary>The parts that show anything, in draw order.</summary>
    public RigPart[] CutOut() => [.. m_groups.Where(group => group.HasElements).Select(CutOut)];

    private static string IdOf(XElement element) => (string?)element.Attribute("id") ?? "";

    private static string ParentOf(XElement group) => (string?)group.Attribute("data-parent") ?? ROOT_BONE;

    private static string? SkinOf(XElement group) => (string?)group.Attribute("data-skin");

    private static bool Replaces(XElement group, string id) =>
        ((string?)group.Attribute("data-instead"))?.Split(' ').Contains(id) == true;

    private static float AlphaOf(XElement group) => (float?)group.Attribute("data-alpha") ?? 1;

    /// <summary>
    /// Anything but two comma-separated values gives null; "12.5,40" gives (12.5, 40) in any
    /// culture.
    /// </summary>
    private static Vector2? PivotOf(XElement group) =>
        group.Attribute("data-pivot")?.Value.Split(',') is [var x, var y]
            ? new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
            : null;

    private bool IsShownAtRest(XElement group)
    {
        var bone = FindBone(IdOf(group));
        // Climbs until the root or a bone of zero alpha: a hand on an arm of alpha 0 stops at the
        // arm, whose index is not 0, and is left out.
        while (bone > 0 && m_bones[bone].Alpha > 0)
            bone = m_bones[bone].Parent;
        return bone == 0 && SkinOf(group) is null;
    }

    /// <summary>
    /// The pivot and the scale of one pixel per unit keep the sprite in picture coordinates with Y
    /// up; Skeleton.Draw counts on this when it flips Y before the bone's matrix.
    /// </summary>
    private RigPart CutOut(XElement group) =>
        new(
            FindBone(IdOf(group)),
            SkinOf(group),
            [.. m_groups.Where(other => Replaces(other, IdOf(group))).Select(SkinOf).OfType<string>()],
            Draw($"{m_key}/{IdOf(group)}", [group]) with
            {
                Pivot = Vector2.UnitY,
                PixelsPerUnit = 1,
            }
        );

    private Sprite Draw(string name, IEnumerable<XElement> groups) => m_svg.Showing(name, m_groups, [.. groups]);
}
