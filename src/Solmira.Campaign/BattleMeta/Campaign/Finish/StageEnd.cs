using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <inheritdoc cref="IStageEnd"/>
internal sealed class StageEnd(ScreenManager screens, Container container, BattleExplosionService explosions)
    : IStageEnd
{
    public void ShowResult(BattleInfo info, Action afterHide)
    {
        var controller = container.Create<FinishBattleScreenController>();
        controller.BattleInfo = info;
        screens.GetScreen<FinishBattleScreen>().Show(controller, onAfterHide: afterHide);
    }

    public void ShowPrizes(List<Reward> rewards) =>
        explosions.ExplodeRewards(
            rewards,
            isWorldPosition: false,
            Vector2.Zero,
            null,
            isFromMiddle: true,
            rewards.Exists(reward => reward is not ItemReward) ? SortingLayers.HUD : SortingLayers.FEEDBACK
        );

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
