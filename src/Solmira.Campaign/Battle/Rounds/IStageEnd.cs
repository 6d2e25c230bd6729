namespace Solmira.Campaign.Battle.Rounds;

/// <summary>The screens that follow a stage. They belong to what is done between battles.</summary>
internal interface IStageEnd
{
    void ShowResult(BattleInfo info, Action afterHide);

    /// <summary>Presents the heroes and spells that have just been won.</summary>
    void Reveal(IEnumerable<Reward> unlocks);
}
