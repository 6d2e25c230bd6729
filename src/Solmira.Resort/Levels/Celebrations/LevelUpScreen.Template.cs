using static Solmira.Resort.Levels.Celebrations.LevelKit;

namespace Solmira.Resort.Levels.Celebrations;

internal sealed partial class LevelUpScreen
{
    public static Node Template()
    {
        var beach = Kit.Stack(Prop("festival"), Lantern(-470, 310, 1.7f), Lantern(470, 310, 2.1f));
        var medal = Kit.Column(Medal(out var level, 400), Kit.Text(Theme.Number, out var rewards)).Gap(-6);
        LevelUpScreen screen = null!;
        var root = Celebration(
            beach,
            Kit.Title(out var title, ButtonStyle.Reward),
            medal,
            "buffet",
            "tamsin",
            out var cells,
            out var ok,
            () => screen.SetScreenReady()
        );
        screen = new LevelUpScreen
        {
            m_scrollView = cells,
            m_levelText = level,
            m_titleText = title,
            m_rewardsTitleText = rewards,
            OkButton = ok,
            AllowHideUsingEscape = false,
            ShouldShowWorld = true,
        };
        root.Get<Animator>().Clip(ScreenClips.HIDE, () => screen.CanvasGroup.TweenAlpha(0, 0.2f));
        return root.With(screen);
    }

    private static Node Lantern(float x, float y, float seconds) =>
        Prop("lantern").Pinned(Anchor.Center, x, y).Rocking(5, seconds);
}
