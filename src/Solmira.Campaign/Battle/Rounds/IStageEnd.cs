namespace Solmira.Campaign.Battle.Rounds;

/// <summary>What follows a stage.</summary>
internal interface IStageEnd
{
    void ShowResult(BattleInfo info, Action afterHide);

    /// <summary>Presents the heroes and spells that have just been won.</summary>
    void Reveal(IEnumerable<Reward> unlocks);
}

/// <summary>A screen that covers the whole arena.</summary>
internal interface ICoversArena;
