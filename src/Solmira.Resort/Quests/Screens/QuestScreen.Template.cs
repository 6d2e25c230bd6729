using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;
using static Solmira.Resort.Quests.QuestAssets;

namespace Solmira.Resort.Quests.Screens;

// The garden's pergola: the giver has pinned a sheet to the notice board, and the rewards wait on the potting bench.
internal sealed partial class QuestScreen
{
    public static Node Template()
    {
        var pergola = Kit.Stack(
                Kit.Picture(ART + "pergola"),
                new Node("Giver")
                    .Sized(500)
                    .With(new DialogScreenAvatar())
                    .Out(out DialogScreenAvatar avatar)
                    .Pinned(Anchor.Center, -440, -162),
                Speech(out var name, out var message).Anchored(Anchor.BottomLeft, 70, 624),
                Kit.Picture(ART + "board").Pinned(Anchor.Center, 290, 40),
                Sheet(out var goals, out var plate, out var category, out var thanks).Pinned(Anchor.Center, 290, 40),
                Kit.Picture(ART + "bench").Anchored(Anchor.Bottom),
                Kit.Row(
                        TimedQuestRewardsController.Tray(
                            Kit.Text(Theme.Small, "word.rewards"),
                            Theme.Wood.Shade,
                            out _,
                            out var rewards
                        ),
                        TimedQuestRewardsController.Template(out var timedRewards)
                    )
                    .Gap(8)
                    .Pinned(Anchor.Bottom, -170, 112),
                Kit.Stack(
                        Kit.MainButton(ButtonStyle.Secondary, "button.ok", out var ok).Named("Ok"),
                        Kit.MainButton(ButtonStyle.Primary, "word.claim", out var claim).Named("Claim")
                    )
                    .Pinned(Anchor.Bottom, 470, 116)
            )
            .Solid();
        var screen = ResortKit.Place(Kit.Title(out var title), pergola, HelperButton.Template(HelperScreenType.quest));
        return screen.With(
            new QuestScreen
            {
                m_titleText = title,
                m_titleTypeImage = plate,
                m_titleTypeText = category,
                m_avatar = avatar,
                m_actorNameText = name,
                m_messageText = message,
                m_thanks = thanks,
                m_rewards = rewards,
                m_timedRewards = timedRewards,
                m_backgroundButton = screen.Children[0].AddComponent(new Button()),
                OkButton = ok,
                ClaimButton = claim,
                GoalContainer = goals,
            }
        );
    }

    private static Node Speech(out Label name, out Label message) =>
        Kit.Bubble(
                Kit.Text(Theme.Subheading with { Color = Theme.Magic.Shade }, out name),
                Kit.Text(Theme.Body with { Size = 28 }, out message),
                Kit.BubbleArrow()
            )
            .Gap(0)
            .Wide(520);

    private static Node Sheet(out Node goals, out Image plate, out Label category, out Node thanks) =>
        Kit.Column(
                Kit.Column().Named("Goals").Gap(0).Stretched().Out(out goals),
                Kit.Stack(Kit.Caption(out category))
                    .Named("Category")
                    .With(plate = new Image())
                    .Padded(new Edges(56, 0, 56, 6))
                    .Tall(64)
                    .Pinned(Anchor.Top, 0, -4),
                Kit.Pill(Kit.Caption("screen.quest.thanks"))
                    .Named("Thanks")
                    .Pinned(Anchor.Bottom, 0, -10)
                    .Out(out thanks)
            )
            .Named("Sheet")
            .On(ART + "sheet")
            .Padded(new Edges(34, 40, 38, 30))
            .Wide(760);
}
