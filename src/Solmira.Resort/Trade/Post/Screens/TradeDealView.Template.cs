using Solmira.Common.UI.Raycasting;
using Solmira.Resort.UI;
using static Solmira.Resort.Trade.Post.Screens.PostKit;

namespace Solmira.Resort.Trade.Post.Screens;

internal sealed partial class TradeDealView
{
    public static Node Template()
    {
        var paper = Prop("card", out var background).Pinned(Anchor.Center);
        var chosen = Prop("card-chosen", out var chosenBackground).Pinned(Anchor.Center);
        var toggle = new Toggle { ShownWhenOn = chosen, ShownWhenOff = paper };
        var lines = Kit.Stack(
                paper,
                chosen,
                Kit.Column(
                        ResortKit.RewardLine(out var first, 50),
                        ResortKit.RewardLine(out var second, 40),
                        Kit.Row(ResortKit.RewardLine(out var third, 34), ResortKit.RewardLine(out var fourth, 34))
                            .Gap(12)
                    )
                    .Named("Paid")
                    .Gap(0)
                    .Aligned(Align.Start)
                    .Justified(Align.Center)
                    .Sized(160, 126)
                    .Anchored(Anchor.TopLeft, 16, 22),
                Kit.Grid(1)
                    .Named("Wanted")
                    .Gap(0)
                    .Aligned(Align.Start)
                    .Tall(62)
                    .Anchored(Anchor.TopLeft, 14, 156)
                    .Out(out GridLayout wanted),
                Tape("screen.trading_post.boosted", tilt: -4).Pinned(Anchor.Top, -16, -4).Out(out var boosted)
            )
            .Fill();
        var deal = Kit.Stack(lines)
            .Named("Choose")
            .Fill()
            .With(new PointerArea(), toggle, new PressScale(lines), new PaleWhileLocked());

        var countdown = new Countdown { m_text = new Label { Style = Theme.Heading with { Size = 28 } } };
        var waiting = Kit.Stack(
                Prop("card-waiting").Pinned(Anchor.Center),
                Kit.Icon("clock", 60).Pinned(Anchor.Top, 0, -52),
                new Node("Time").With(countdown.m_text, countdown).Pinned(Anchor.Center, 0, 14),
                ResortKit.GemPrice(out var speedUp).Named("SpeedUp").Scaled(0.9f).Pinned(Anchor.Bottom, -2, 60)
            )
            .Named("Waiting")
            .Fill();
        speedUp.AsksWhenFree = true;

        return Card(Kit.Stack(deal, waiting).Fill().Out(out var tilted))
            .Named("Deal")
            .With(
                new TradeDealView
                {
                    Toggle = toggle,
                    SpeedUpButton = speedUp,
                    m_rewardViews = [first, second, third, fourth],
                    m_wantedGoods = wanted,
                    m_tradeDealViewRect = tilted,
                    m_unlockedContainer = deal,
                    m_lockedContainer = waiting,
                    m_boostedTagContainer = boosted,
                    m_toggleBG = background,
                    m_toggleCheckMarkBG = chosenBackground,
                    m_countdown = countdown,
                }
            );
    }
}
