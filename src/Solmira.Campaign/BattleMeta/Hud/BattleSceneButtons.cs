using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>Makes the button on its node leave the fight for the campaign map.</summary>
internal sealed class ExitButtonView : Component
{
    [Inject]
    private readonly AutoChessProjectManager m_projectManager = null!;

    protected override void OnCreate() => Node.Get<Button>().Clicked += m_projectManager.LoadBattleScene;
}

/// <summary>Makes the button on its node open the battle mode's entry screen, and then go away.</summary>
internal sealed class AutoChessOpenButton(Action<ScreenManager> showEntryScreen) : Component
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart() => Node.Get<Button>().Clicked += Open;

    private void Open()
    {
        showEntryScreen(m_screenManager);
        Node.SetActive(false);
    }
}
