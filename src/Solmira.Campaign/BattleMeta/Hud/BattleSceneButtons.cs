using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>Makes the button on its node leave the fight for the campaign map. Nothing calls this yet.</summary>
internal sealed class ExitButtonView : Component
{
    [Inject]
    private readonly AutoChessProjectManager m_projectManager = null!;

    protected override void OnCreate() => Node.Get<Button>().Clicked += m_projectManager.LoadBattleScene;
}
