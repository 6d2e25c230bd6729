using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Levels;

/// <summary>It follows the restoring of the map, whose appeal it counts.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class LevelUpLoadingOperation(LevelUpManager levelUpManager, ResortLevelManager resortLevelManager)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to load level up file";
    public override string FailDescription => "There was an error getting level up file." + TRY_AGAIN;

    protected override void LoadTables()
    {
        var playerLevels = TableOrEmpty<PlayerLevel>("level up");
        var resortLevels = TableOrEmpty<ResortLevel>("resort level");
        var badges = TableOrEmpty<LevelBadge>("level badge");
        if (!IsUsable(playerLevels) || !IsUsable(resortLevels) || badges is [] || badges.Contains(null!))
        {
            Fail();
            return;
        }
        levelUpManager.LoadLevelUpData(LevelType.PlayerLevel, playerLevels);
        levelUpManager.LoadLevelUpData(LevelType.ResortLevel, resortLevels);
        resortLevelManager.SetLevelBadgeData(badges);
        levelUpManager.Init();
        resortLevelManager.Init();
    }

    // A level that takes nothing would be passed for ever.
    private static bool IsUsable(IReadOnlyList<Level> rows) =>
        rows.Count > 0 && rows.All(row => row is { Experience: > 0 });
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class VersionRewardsLoadingOperation(PlayerManager playerManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load version rewards file";
    public override string FailDescription => "There was an error loading version rewards." + TRY_AGAIN;

    protected override void LoadTables() =>
        playerManager.LoadVersionRewards(TableOrEmpty<VersionRewardInfo>("versionrewards"));
}
