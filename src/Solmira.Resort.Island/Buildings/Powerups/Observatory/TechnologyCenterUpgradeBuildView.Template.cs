using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

internal sealed partial class TechnologyCenterUpgradeBuildView
{
    public static Node Template()
    {
        var values = new CellList<BuildingUpgradeView>(BuildingUpgradeView.Template);
        var label = Kit.Column(
                Kit.Text(Theme.Heading with { Size = 27 }, out var name).AtMost(226),
                Kit.Text(Theme.Note, out var description).LeftAligned(),
                Kit.Grid(2).Gap(0).Aligned(Align.Start).With(values)
            )
            .Gap(0)
            .Aligned(Align.Start)
            .Wide(236);
        var marker = Kit.Stack(
            Kit.Highlight().Tinted(Theme.Reward.Base).Fill(-4),
            Kit.Picture(PowerupAssets.FOLDER + "pointer").Pinned(Anchor.Right).Drifting(-6, 0, 0.6f)
        );
        var drawer = Kit.Row(
                Kit.Icon(out var picture, 96),
                label,
                BuildingLevelView.Template(out var badge, 76),
                marker.Fill().Hidden(),
                TechnologyCenterScreen.Sparkles(out var sparkles, 140)
            )
            .On(PowerupAssets.FOLDER + "drawer")
            .Padded(new Edges(Right: 14, Bottom: 6))
            .Gap(6)
            .Sized(454, 144);
        var group = new CanvasGroup();
        return Kit.Tappable(out var button, drawer)
            .Entering(0)
            .With(
                group,
                new TechnologyCenterUpgradeBuildView
                {
                    m_buildingImage = picture,
                    m_buildingNameText = name,
                    m_nonUpgradeText = description,
                    m_upgradeViews = values,
                    m_buildingLevelView = badge,
                    m_pointer = marker,
                    m_selectButton = button,
                    m_canvasGroup = group,
                    m_upgradeParticles = sparkles,
                }
            );
    }
}
