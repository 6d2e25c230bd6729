using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Production.Workshops;

internal sealed partial class WorkshopScreen
{
    public const int CARDS = 8;

    public static Node Template()
    {
        Node[] cards = [.. Enumerable.Range(0, CARDS).Select(Card)];
        var offer = NewMachine(out var newSlot, out var buySlot);
        var counter = Kit.Row(offer).Named("Machines").Gap(0).Justified(Align.Start).AtLeast(1000);
        var hall = Kit.Stack(
                Kit.Picture(out var background).Fill().Solid().With(new SweepGround(WorkshopScreenItem.Sweep)),
                Kit.Picture(WorkshopAssets.FOLDER + "sails")
                    .Pinned(Anchor.TopLeft, 1680, -452)
                    .Spinning(12)
                    .Out(out var sails),
                Kit.Picture(out var left).Sized(560, 1080).Pinned(Anchor.Left, 280),
                Kit.Picture(out var right).Sized(560, 1080).Pinned(Anchor.Right, -280),
                ProducerPlaque.Template(out var plaque).Scaled(0.86f).Anchored(Anchor.TopLeft, 190, 196),
                Kit.Grid(2, cards).Named("Cards").Gap(0).Anchored(Anchor.TopLeft, 200, 346),
                ResortKit
                    .Host("tamsin", out var miller, 370, facesLeft: true, costume: "Mill")
                    .Anchored(Anchor.BottomRight, 55, 36),
                ResortKit.Host("quill", out var professor, 370, facesLeft: true).Anchored(Anchor.BottomRight, 55, 36),
                counter.Scaled(1).Sized(1000, 2 * WorkshopMachineState.HEIGHT).Anchored(Anchor.TopLeft, 575, 288),
                RoomKit.AdButton(out var adButton, out var adText).Pinned(Anchor.TopLeft, 1664, -610),
                ProducerArrows.Template(out var arrows)
            )
            .Named("Hall")
            .Sized(1920, 1080);
        var title = Kit.Title(out var name);
        var help = HelperButton.Template(HelperScreenType.workshop);
        return ResortKit
            .Place(title, hall, ResortKit.Purses(), Harvest.Template(out var harvest), help)
            .With(
                new WorkshopScreen
                {
                    m_firstWorkshopScreenItemQueueContainer = counter,
                    m_workshopJobs = [.. cards.Select(card => card.Get<WorkshopJobView>())],
                    m_workshopName = name,
                    m_arrows = arrows,
                    m_plaque = plaque,
                    m_harvest = harvest,
                    m_buySlotButton = buySlot,
                    m_containerBuySlotButton = offer,
                    m_newSlotImage = newSlot,
                    m_speedUpAdButton = adButton,
                    m_speedUpAdText = adText,
                    m_leftSideWorkshop = left,
                    m_rightSideWorkshop = right,
                    m_backgroundWorkshop = background,
                    m_titleImage = title.Get<Image>(),
                    m_sails = sails,
                    m_miller = miller,
                    m_professor = professor,
                    m_helperButton = help.Get<HelperButton>(),
                    m_jobSoundsList = [new("play_oil_press_working"), new("play_fennick_university_working")],
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Card(int index)
    {
        Color[] colors =
        [
            Color.Hex(0x2ECFB0),
            Theme.Magic.Base,
            Color.Hex(0xFF7DB0),
            Theme.Reward.Base,
            Theme.Secondary.Base,
        ];
        return WorkshopJobView.Template(colors[index % colors.Length]);
    }

    /// <summary>The place of the next machine, with its price.</summary>
    private static Node NewMachine(out Image place, out SlotPriceButton buy) =>
        WorkshopScreenItem
            .Bay(
                Kit.Stack(
                    Kit.Picture(out place).Fill(),
                    Kit.Column(
                            Kit.Icon("plus", 72),
                            Kit.Text(Theme.Small, "screen.workshop.add_machine"),
                            SlotPriceButton.Template(out buy, ActionType.NewWorkshopSlot)
                        )
                        .Gap(6)
                        .Pinned(Anchor.Center, 0, -44)
                ),
                Kit.Stack()
            )
            .Named("NewMachine");
}
