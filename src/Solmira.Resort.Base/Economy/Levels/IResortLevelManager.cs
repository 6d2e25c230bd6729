namespace Solmira.Resort.Economy.Levels;

internal interface IResortLevelManager
{
    int CurrentLevel { get; }

    LevelBadge GetLevelBadgeData(int level);
}
