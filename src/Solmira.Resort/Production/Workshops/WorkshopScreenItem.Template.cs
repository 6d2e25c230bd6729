using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Production.Workshops;

internal partial class WorkshopScreenItem
{
    /// <summary>The mill's machine.</summary>
    public static Node Template() =>
        Bay(WorkshopMachineState.Press(out var machine, out var load), Controls.Template(out var controls))
            .With(
                new WorkshopScreenItem
                {
                    m_machineState = machine,
                    m_requirementItemImage = load,
                    m_controls = controls,
                }
            );

    /// <summary>A place on the counter. The counter's top halves it, so a crowded row shrinks without lifting off.</summary>
    public static Node Bay(Node above, Node below) =>
        Kit.Column(
                above.Sized(WorkshopMachineState.WIDTH, WorkshopMachineState.HEIGHT),
                Kit.Stack(below).Sized(WorkshopMachineState.WIDTH, WorkshopMachineState.HEIGHT)
            )
            .Named("Machine")
            .Gap(0);

    /// <summary>What hangs on the counter under a machine.</summary>
    /// <param name="Running">Holds the timer and the speed-ups.</param>
    /// <param name="FinishTag">Takes their place while no job runs.</param>
    internal sealed record Controls(
        Node Running,
        Countdown Timer,
        GemPriceButton SpeedUp,
        CouponButton Coupon,
        Image FinishTag,
        Label FinishText
    )
    {
        public static Node Template(out Controls controls)
        {
            var running = Kit.Column(
                    ResortKit.Countdown(out var timer, 228),
                    ResortKit.GemPrice(out var speedUp).Padded(new Edges(20, 4, 24, 22)).Wide(190).Out(out var gems),
                    ResortKit.Coupon(ItemID.Speed_Up_Product_Coupom, out var coupon, gems).Wide(190)
                )
                .Gap(10)
                .Anchored(Anchor.Top, 0, 18);
            var tag = Kit.Plate(Color.White, Kit.Caption(out var text)).Padded(22, 4).Anchored(Anchor.Top, 0, 18);
            controls = new(running, timer, speedUp, coupon, tag.Get<Image>(), text);
            return Kit.Stack(running, tag).Fill();
        }
    }
}
