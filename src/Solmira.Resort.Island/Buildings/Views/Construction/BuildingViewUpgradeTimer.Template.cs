using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Buildings.Views.Construction;

internal sealed partial class BuildingViewUpgradeTimer
{
    public static Node Template()
    {
        var balloon = Kit.Bubble(
                Kit.Text(Theme.Subheading, "button.speed_up"),
                Kit.SmallButton(
                        ButtonStyle.Reward,
                        out var speedUp,
                        Kit.Icon("gem", 48).Out(out var gem),
                        Kit.Caption(out var price)
                    )
                    .Named("SpeedUp"),
                Kit.BubbleArrow()
            )
            .Named("SpeedUpBalloon")
            .With(new CanvasGroup { Interactable = false })
            .Pinned(Anchor.Top, 0, 96)
            .Hidden();
        var panel = Kit.Column(
                Kit.Stack(
                    Rim(4, 1, out var normal),
                    Rim(6, 0, out var dark),
                    Kit.Plate(Theme.Paper.Base, Kit.Text(Theme.Subheading with { Size = 24 }, out var name))
                        .Padded(16, 2)
                ),
                Kit.Bar(
                        ButtonStyle.Primary,
                        out var bar,
                        38,
                        Kit.Text(Theme.Small, out var time),
                        Kit.Icon("resort/icons/hammer", 56).Pinned(Anchor.Left, 2, 2)
                    )
                    .AtLeast(200),
                balloon
            )
            .Named("Countdown")
            .Gap(2)
            .Padded(new Edges(28, 6, 16, 14))
            .Solid();

        var place = new StaysInView(panel, balloon);
        return new Node("UpgradeTimer")
            .Add(Balloon.Holding(out var canvas, panel).With(place).Hidden().Out(out var rect))
            .With(
                new BuildingViewUpgradeTimer
                {
                    m_canvas = canvas,
                    m_rect = rect,
                    m_panel = panel,
                    m_place = place,
                    m_buildingNameText = name,
                    m_bar = bar,
                    m_timerText = time,
                    m_canvasGroupBlack = dark,
                    m_canvasGroupDefault = normal,
                    m_speedUpBalloon = balloon.Get<CanvasGroup>(),
                    m_speedUpButton = speedUp,
                    m_speedUpCurrency = gem,
                    m_speedUpCostText = price,
                }
            );
    }

    private static Node Rim(float width, float alpha, out CanvasGroup group) =>
        Kit.Plate(Theme.Ink).With(group = new CanvasGroup { Alpha = alpha }).Fill(-width);
}
