using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Trade.Ships.Screen;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Activities.Party.Screens;

internal sealed partial class PartyRoomScreen
{
    private const float BOOTH_PITCH = 420;
    private const float PLATTER_PITCH = 280;

    public static Node Template()
    {
        var gains = Harvest.Template(out var harvest);
        Node[] booths = Three(lane =>
            PartyRoomRequirementGroupView.Template(lane, harvest).InRow(lane, BOOTH_PITCH, 45)
        );
        Node[] lamps =
        [
            .. Enumerable.Range(0, 4).Select(gap => Lamp().Pinned(Anchor.Center, (gap - 1.5f) * BOOTH_PITCH, 180)),
        ];
        Node[] groups = Three(index =>
            PartyRoomGroupView.Template().Named($"Prize{index}").InRow(index, PLATTER_PITCH, 96)
        );
        Node[] checks = Three(_ => Kit.Icon(CargoAssets.TICK, 68).Named("Check").Pinned(Anchor.Center));
        Node[] next = Three(index => ResortKit.Item(out _, 140, isFramed: false).InRow(index, PLATTER_PITCH, 98));

        var rewards = Prizes(groups, checks, out var slider);
        var coming = Coming(next);
        var timer = Kit.Column(Kit.Caption(out var timeTitle), ResortKit.Countdown(out var countdown, 300))
            .Gap(Theme.SMALL_GAP)
            .Pinned(Anchor.Center, -620, -420);
        var buttons = Buttons(out var claim, out var claimText, out var skip).Pinned(Anchor.Center, 620, -420);
        var garden = Kit.Stack([
                Kit.Picture(PartyAssets.FOLDER + "garden"),
                .. booths,
                .. lamps,
                ResortKit.Host("tamsin", out var host, 380).Pinned(Anchor.Center, -715, -165),
                Kit.Stack(Kit.Picture(PartyAssets.FOLDER + "prize-table"), rewards, coming)
                    .Pinned(Anchor.Center, 0, -410),
                timer,
                buttons,
            ])
            .Named("Garden")
            .With(Lamps(lamps));

        return ResortKit
            .Place(
                Kit.Title("screen.party_room.title"),
                garden,
                ResortKit.Purses(),
                gains,
                HelperButton.Template(HelperScreenType.party_room),
                Confetti.Template().Out(out var confetti)
            )
            .With(
                new PartyRoomScreen
                {
                    TimerContainer = timer,
                    RewardsContainer = rewards,
                    StartPartyButton = claim,
                    SpeedUpButton = skip,
                    Booths = Array.ConvertAll(booths, booth => booth.Get<PartyRoomRequirementGroupView>()),
                    m_countdown = countdown,
                    m_timeTitleText = timeTitle,
                    m_slider = slider,
                    m_completeChecks = checks,
                    m_completeButtonFace = claim.Node.Get<ButtonFace>(),
                    m_completeButtonText = claimText,
                    m_nextProducts = coming,
                    m_nextProductViews = Array.ConvertAll(next, slot => slot.Get<ItemView>()),
                    m_groupViews = Array.ConvertAll(groups, group => group.Get<PartyRoomGroupView>()),
                    m_lamps = garden.Get<Animator>(),
                    m_host = host,
                    m_harvest = harvest,
                    m_confetti = confetti,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node[] Three(Func<int, Node> make) => [.. Enumerable.Range(0, PartyRoomManager.BOOTHS).Select(make)];

    /// <summary>The prizes of this party, over the bar of how near each is.</summary>
    private static Node Prizes(Node[] groups, Node[] checks, out ProgressBar progress) =>
        Kit.Stack([
                Kit.Bar(ButtonStyle.Primary, out progress, 30).Wide(2 * PLATTER_PITCH).Pinned(Anchor.Center, 0, -22),
                .. checks.Select((check, index) => Stop(index, check).InRow(index, PLATTER_PITCH, -22)),
                .. groups,
            ])
            .Named("Prizes")
            .Fill();

    /// <summary>What the next party will ask for.</summary>
    private static Node Coming(Node[] products) =>
        Kit.Stack([Kit.Pill(Kit.Caption("screen.party_room.next_products")).Pinned(Anchor.Center, 0, -22), .. products])
            .Named("Coming")
            .Fill();

    private static Node Buttons(out Button claim, out Label claimText, out GemPriceButton skip) =>
        Kit.Stack(
            Kit.Button(ButtonStyle.Primary, out claim, Kit.Text(Theme.Number, "screen.party_room.claim", out claimText))
                .Named("Claim"),
            ResortKit.GemPrice(out skip, Kit.Caption("screen.party_room.skip")).Named("Skip")
        );

    /// <summary>Says how many full booths the prize above it takes, until its check covers it.</summary>
    private static Node Stop(int index, Node check)
    {
        var stop = Kit.Stack(Kit.Caption(out var number), check).On("kit/tag").Sized(58);
        number.Text = $"{index + 1}";
        return stop;
    }

    private static Node Lamp() => Kit.Icon(PartyAssets.FOLDER + "lantern-yellow", 150);

    private static Animator Lamps(Node[] lamps)
    {
        return new Animator { Unscaled = true }
            .Clip(LAMPS_STILL, () => Tween.Together([.. lamps.Select(lamp => lamp.TweenScale(1, 0.1f))]))
            .Clip(LAMPS_WAITING, () => Ripple(1.15f, 0.5f).Loops())
            .Clip(LAMPS_CRATE, () => Ripple(1.25f, 0.1f))
            .Clip(LAMPS_BOOTH, () => Ripple(1.5f, 0.08f).Loops(3));

        Tween Ripple(float scale, float seconds) =>
            Tween.Sequence([.. lamps.Select(lamp => lamp.TweenScale(1, seconds).From(scale))]);
    }
}

file static class Rows
{
    /// <summary>Pins one of three things that stand side by side.</summary>
    public static Node InRow(this Node node, int index, float pitch, float y) =>
        node.Pinned(Anchor.Center, (index - 1) * pitch, y);
}
