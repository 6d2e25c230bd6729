using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

internal sealed partial class TechnologyCenterScreen
{
    /// <summary>What the chosen drawer's pointer takes beside it, also while the drawer swells under the mouse.</summary>
    private const float POINTER_ROOM = 20;

    public static Node Template()
    {
        var cabinet = Kit.Stack(
                Kit.Scroll(
                        Axis.Vertical,
                        out var scroll,
                        Kit.Column().Gap(ROW_SPACING).Padded(new Edges(0, 8, POINTER_ROOM, 8)),
                        thumbColor: Theme.Reward.Base
                    )
                    .Fill(),
                Kit.Bubble(Kit.Body("screen.technology_center.empty")).Wide(420).Out(out var empty)
            )
            .Named("Cabinet")
            .Sized(522, 622);
        var dome = Kit.Stack(
                Kit.Picture(PowerupAssets.FOLDER + "dome"),
                cabinet.Anchored(Anchor.TopLeft, 102, 286),
                Kit.Picture(out var blueprint).Sized(600, 352).Anchored(Anchor.TopLeft, 690, 150),
                ResortKit.Host("quill", out var host, 330, facesLeft: true).Anchored(Anchor.TopLeft, 1320, 405),
                BuildingUpgradeController.Template(host).Out(out BuildingUpgradeController panel).Fill().Hidden()
            )
            .Named("Dome");
        return ResortKit
            .Place(
                Kit.Title("screen.technology_center.title"),
                dome,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.technology_center)
            )
            .With(
                new TechnologyCenterScreen
                {
                    m_scrollRect = scroll,
                    m_nonBuildingsFeedbackText = empty,
                    m_blueprintImageContainer = blueprint,
                    SelectedBuildingContainer = panel,
                    ShouldShowWorld = true,
                }
            );
    }

    /// <summary>A burst over the middle of its parent, for a step that was bought.</summary>
    public static Node Sparkles(out ParticleEmitter emitter, float reach) =>
        new Node("Sparkles")
            .Pinned(Anchor.Center)
            .With(
                emitter = new ParticleEmitter
                {
                    Sprites = [Art.Get("effects/glint"), Art.Get("effects/star")],
                    PlayOnEnable = false,
                    UnscaledTime = true,
                    Burst = (int)(reach / 10),
                    Lifetime = (0.6f, 1.1f),
                    Speed = (reach, reach * 3),
                    Drag = 3,
                    Size = (28, 56),
                    Spin = (-200, 200),
                    StartColor = Theme.Reward.Light,
                }
            );
}
