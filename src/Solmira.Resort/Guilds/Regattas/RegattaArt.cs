using Solmira.Common.UI.Tooltips;
using Solmira.Resort.UI;

namespace Solmira.Resort.Guilds.Regattas;

/// <summary>The pictures and small pieces that the regatta's screens share.</summary>
internal static class RegattaArt
{
    public const string FOLDER = "resort/places/regatta/";
    public const int BOATS = 6;

    public static Node Picture(string name) => Kit.Picture(FOLDER + name);

    /// <summary>The bay in its rope, with Finn on the quay.</summary>
    public static Node Harbour(out HostFigure host, params ReadOnlySpan<Node> onTheWater) =>
        Kit.Stack([
                Picture("harbour"),
                ResortKit.Host("finn", out host, 360).Pinned(Anchor.BottomLeft, 186, 382),
                .. onTheWater,
                Kit.Picture("resort/places/harbour/frame"),
            ])
            .Named("Harbour");

    /// <summary>A number of points beside their picture.</summary>
    public static Node Points(out Label amount, TextStyle style) =>
        Kit.Row(
                Kit.Icon(out var icon, style.Size * 1.6f).With(new RegattaCurrencyIcon(icon)),
                Kit.Text(style, out amount)
            )
            .Gap(4);

    /// <summary>Red until the goal is reached, and then green.</summary>
    public static string Progress(int done, int goal) =>
        $"<color={(done < goal ? "#FF0000" : "#01b436")}>{done}</color>/{goal}";
}

/// <summary>Shows the race's currency, and tells of it while it is held.</summary>
internal sealed class RegattaCurrencyIcon(Image icon) : Component
{
    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    protected override void OnStart()
    {
        icon.Sprite = m_regattaManager.RegattaCurrencySprite;
        if (m_regattaManager.RegattaCurrencyItem is ITooltipSubject currency)
            Node.FindInParents<TooltipGenericShower>()?.SetInfo(currency);
    }
}
