namespace Solmira.Resort.Economy.Levels.Ranks;

internal sealed partial class ResortLevelManager
{
    public Queue<int> LevelsToCollectRewards => m_persistence.LevelsToCollectRewards;
    public bool HasRewardToCollect => LevelsToCollectRewards.Count > 0;

    public void CheckForRewards(int level, bool showScreen)
    {
        if (LevelsToCollectRewards.Contains(level))
            return;
        LevelsToCollectRewards.Enqueue(level);
        m_persistence.IsDirty = true;
    }
}
