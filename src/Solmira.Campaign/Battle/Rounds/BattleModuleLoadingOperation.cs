using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Hands the five battle tables to their managers. A table that is missing counts as empty.</summary>
[LoadingGroup(GroupNames.BATTLE)]
internal sealed class BattleModuleLoadingOperation(
    AutoChessProjectManager projectManager,
    ICacheManager cache,
    BattleUnitManager unitManager,
    BattleEffectsDataManager effects,
    StageManager stageManager,
    PlayerSkillsDataManager playerSkills
) : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override bool HasTimeout => false;
    public override string FailTitle => Texts.Get("loading_operation.battle_loading_fail.title");
    public override string FailDescription => Texts.Get("loading_operation.battle_fail.description");

    protected override void Start(LoadingArguments args)
    {
        try
        {
            projectManager.InitData();
            effects.SetupEffects(Read<BattleEffectsData>("battleeffects"));
            unitManager.SetUnitDatas(
                Read<PlayerBattleUnitData>("battlecharacter"),
                Read<EnemyBattleUnitData>("battleenemy")
            );
            stageManager.SetupStages(Read<BattleStageData>("battlestages"));
            playerSkills.LoadAllPlayerSkillsData([.. Read<PlayerSkillsData>("battleplayerskills")]);
            Succeed();
        }
        catch (Exception exception)
        {
            // With no time-out, a malformed record would otherwise keep the player waiting for ever.
            Log.Error($"The battle tables cannot be used: {exception}");
            Fail(exception.Message);
        }
    }

    private List<T> Read<T>(string table)
    {
        List<T> rows = [];
        cache.TryGetLatestGameData(table, ref rows);
        return rows;
    }
}
