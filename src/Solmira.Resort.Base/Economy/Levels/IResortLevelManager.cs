namespace Solmira.Resort.Economy.Levels;

/// <summary>The resort's level, as costs and badges ask for it.</summary>
internal interface IResortLevelManager
{
    int CurrentLevel { get; }

    LevelBadge GetLevelBadgeData(int level);

    /// <summary>All the appeal that it takes to reach a level from the first.</summary>
    int GetAppealUpTo(int level);
}
