namespace Solmira.Driving.Bots;

/// <summary>The choices that set one bot apart from another. Each call makes one move at most.</summary>
internal interface IPlayer
{
    /// <summary>On the team's screen. False when the team is as it should be.</summary>
    bool ImproveTeam();

    /// <summary>Before a round. False when nothing is left but to press ready.</summary>
    bool Prepare();

    /// <summary>During a fight.</summary>
    void Fight();
}
