namespace Solmira.Resort.Economy.Levels;

internal interface ILevelUpManager
{
    /// <summary>All that it takes to reach a level from the first.</summary>
    int GetPastLevelsTotalXp(int currentLevel, LevelType key);
}
