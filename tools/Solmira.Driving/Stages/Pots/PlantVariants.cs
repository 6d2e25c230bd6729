/*
 * Builds one rig for each colour pair from a single embedded picture and definition, and deals
 * them out in rotation. The rigs are made once with the instance, so pots that draw the same
 * variant share one Rig object.
 */
namespace Solmira.Driving.Stages.Pots;

/// <summary>Hands out nine flowers in turn, so that a field of pots draws from more than one set of pictures.</summary>
internal sealed class PlantVariants
{
    /// <summary>
    /// The first pair must be the colours used in plant.svg, because Make searches for them; the
    /// others are what it puts in their place.
    /// </summary>
    private static readonly (string Base, string Shade)[] s_petals =
    [
        ("#F5483F", "#B9244A"),
        ("#FFC629", "#E8860F"),
        ("#2F9BF5", "#2260C8"),
        ("#A15CF0", "#6B35BD"),
        ("#FFFFFF", "#ABA5C2"),
        ("#FF9D8A", "#F5483F"),
        ("#4AD6E4", "#1793D6"),
        ("#D9AEFF", "#A15CF0"),
        ("#E8860F", "#B06A38"),
    ];

    private readonly Rig[] m_rigs = [.. s_petals.Select(Make)];
    private int m_handedOut;

    /// <summary>
    /// Calls 1 to 9 give plant_1 to plant_9, and the tenth gives plant_1 again.
    /// </summary>
    public Rig Next() => m_rigs[m_handedOut++ % m_rigs.Length];

    private static Rig Make((string Base, string Shade) petals, int index)
    {
        // The base must be replaced before the shade. For plant_6 the new shade is the old base,
        // #F5483F; the other way round, it would be turned into #FF9D8A as well and the petals
        // would lose their shading.
        var svg = Read("plant.svg").Replace(s_petals[0].Base, petals.Base).Replace(s_petals[0].Shade, petals.Shade);
        return new Rig($"plant_{index + 1}", svg, Read("plant.json"), Read);
    }

    private static string Read(string name)
    {
        // The name is looked up within this type's namespace, so the files must be embedded under
        // it. A missing one gives null, on which the reader throws.
        using var reader = new StreamReader(
            typeof(PlantVariants).Assembly.GetManifestResourceStream(typeof(PlantVariants), name)!
        );
        return reader.ReadToEnd();
    }
}
