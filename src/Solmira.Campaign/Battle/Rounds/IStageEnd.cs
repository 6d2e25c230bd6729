namespace Solmira.Campaign.Battle.Rounds;

/// <summary>What is shown after a stage. It belongs to what is done between battles.</summary>
internal interface IStageEnd
{
    void ShowResult(BattleInfo info, Action afterHide);

    /// <summary>Flies the items among the rewards to their counter.</summary>
    void ShowPrizes(List<Reward> rewards);

    /// <summary>Presents the heroes and spells that have just been won.</summary>
    void Reveal(IEnumerable<Reward> unlocks);
}
