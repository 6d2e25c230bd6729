using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <inheritdoc cref="IStageEnd"/>
internal sealed class StageEnd(ScreenManager screens, Container container) : IStageEnd
{
    public void ShowResult(BattleInfo info, Action afterHide)
    {
        var controller = container.Create<FinishBattleScreenController>();
        controller.BattleInfo = info;
        screens.GetScreen<FinishBattleScreen>().Show(controller, onAfterHide: afterHide);
    }

    public void Reveal(IEnumerable<Reward> unlocks)
    {
        var controller = container.Create<UnlockEventScreenController>();
        foreach (var unlock in unlocks)
            if (unlock is CharacterReward hero)
                controller.SetCharacter(hero.CharacterKey);
            else if (unlock is PlayerSkillReward spell)
                controller.SetPlayerSpell(spell.PlayerSkillKey);
        screens.GetScreen<UnlockEventScreen>().Show(controller);
    }
}
