namespace Solmira.Resort.Production.Factories;

/// <summary>The earth in the greenhouse's bell: a seedling comes up first, then a shoot, and then the plant itself.</summary>
internal sealed class PlantBed : Component
{
    public const string GREENHOUSE = "greenhouse";

    private const float SHOOT = 0.25f;
    private const float PLANT = 0.55f;
    private const float SMALLEST = 0.6f;
    private const float HEIGHT = 136;
    private const float FAINT_ALPHA = 0.3f;

    internal required CanvasGroup m_plant;
    internal required Image m_young;
    internal required Node m_label;
    internal required Image m_sort;

    public static Node Template(Node plant, out PlantBed bed)
    {
        var grown = new CanvasGroup();
        return Kit.Stack(
                Kit.Icon(out var young, 116).Pinned(Anchor.Center, 0, -10).Hidden(),
                Kit.Stack(plant).With(grown),
                Kit.Stack(
                        Kit.Picture(FactoryRoom.ART + "plant-label"),
                        Kit.Icon(out var sort, 42).Pinned(Anchor.Top, 0, -30)
                    )
                    .Pinned(Anchor.Center, -84, -32)
                    .Hidden()
                    .Out(out var label)
            )
            .With(
                bed = new PlantBed
                {
                    m_plant = grown,
                    m_young = young,
                    m_label = label,
                    m_sort = sort,
                }
            );
    }

    /// <summary>As every other factory has it: the product alone, and faint until the work on it begins.</summary>
    public void ShowProduct(bool isFaint)
    {
        Grow(1, null);
        m_plant.Alpha = isFaint ? FAINT_ALPHA : 1;
    }

    /// <param name="share">Of the job's time; 1 shows only the product.</param>
    /// <param name="product">Stands on the label until the plant can be told.</param>
    public void Grow(float share, Sprite? product)
    {
        var isYoung = share < PLANT;
        m_young.Node.SetActive(isYoung);
        m_label.SetActive(isYoung);
        m_plant.Alpha = isYoung ? 0 : 1;
        if (isYoung)
            (m_young.Sprite, m_sort.Sprite) = (
                Art.Get($"{FactoryRoom.ART}seedling-{(share < SHOOT ? 1 : 2)}"),
                product
            );

        // It rises out of the earth.
        var size = isYoung ? SMALLEST : float.Lerp(SMALLEST, 1, MathX.Clamp01((share - PLANT) / (1 - PLANT)));
        (m_plant.Node.LocalScale, m_plant.Node.AnchoredPosition) = (new(size), new(0, (size - 1) * HEIGHT / 2));
    }
}
