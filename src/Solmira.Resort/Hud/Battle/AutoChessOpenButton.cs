using Solmira.Common.Tutorial;

namespace Solmira.Resort.Hud.Battle;

/// <summary>Opens the battle mode's entry screen, and is gone for as long as that is open.</summary>
internal sealed class AutoChessOpenButton : Component
{
    internal required Button m_button;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    public static Node Template(out AutoChessOpenButton entry) =>
        Kit.TileButton(ButtonStyle.Danger, Kit.Icon("swords", 96), "hud.battle", out var button)
            .Named("Battle")
            .With(entry = new AutoChessOpenButton { m_button = button });

    protected override void OnCreate() => m_button.Clicked += Open;

    private void Open()
    {
        if (m_tutorialManager.HasActiveTutorial)
            return;
        m_screenManager.GetScreen<AutoChessScreen>().Show();
        Node.SetActive(false);
    }
}
