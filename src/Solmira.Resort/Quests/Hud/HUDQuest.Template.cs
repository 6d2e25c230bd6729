using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Quests.Hud;

internal sealed partial class HUDQuest
{
    public const float WIDTH = 148;
    public const float HEIGHT = 138;

    private const float HEAD = 108;

    /// <summary>Sets a head off from whatever it passes over on the map.</summary>
    private const float RIM = 9;

    public static Node Template(HUDQuests list)
    {
        var head = Kit.Stack(
            Kit.Picture(QuestAssets.ART + "chosen")
                .Named("Chosen")
                .Pinned(Anchor.Center)
                .Hidden()
                .Out(out var highlight),
            Kit.Sign(new Node(), HEAD + 2 * RIM).Named("Rim").Pinned(Anchor.Center),
            Kit.Avatar(out var avatar, HEAD),
            Kit.Picture(out var border).Fill(-2),
            Kit.Sign(Kit.Icon(out var emblem, 40)).Named("Emblem").Pinned(Anchor.BottomRight, 0, 32),
            HUDQuestGoals.Template(out var goals).Pinned(Anchor.Bottom, 0, 2),
            Kit.Icon(GoalItemBase.DIALOG_ICON, 48)
                .Named("Has dialog")
                .Pinned(Anchor.TopLeft, 8, -16)
                .Out(out var dialog),
            ResortKit.NewTag().Pinned(Anchor.BottomLeft, 30, 2).Pulsing(1.08f, 0.5f).Out(out var badge),
            HudQuestTimer.Template(out var timer).Anchored(Anchor.TopLeft, HEAD - 28, -4)
        );
        var hand = Kit.Icon("tutorial/hand", 104).Named("Hand").Pinned(Anchor.Right, 66, -4).Drifting(22, 0, 0.45f);
        hand.LocalRotation = 80;
        return Kit.Stack(
                Kit.Tappable(out var button, head).Padded(new Edges(18, 10, 18, 20)).With(new PaleWhileLocked()),
                hand.Hidden()
            )
            .Sized(WIDTH, HEIGHT)
            .Entering(0)
            .AsWidget(
                "Entry",
                new HUDQuest(list)
                {
                    QuestButton = button,
                    m_questGoals = goals,
                    m_questTimer = timer,
                    m_actorAvatar = avatar,
                    m_questBorderIcon = border,
                    m_emblem = emblem,
                    m_dialogIcon = dialog,
                    m_newBadge = badge,
                    m_highlightedFrame = highlight,
                    m_softTutorialPointer = hand,
                }
            );
    }
}
