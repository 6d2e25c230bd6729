using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Driving.Bots;

/// <summary>Plays each round once as the given player would. If that is lost, the enemies fall at the next try.</summary>
internal sealed class OnwardPlayer : IPlayer
{
    private readonly GameDriver m_game;
    private readonly IPlayer m_player;
    private readonly HashSet<(string, int)> m_lostRounds = [];

    public OnwardPlayer(GameDriver game, IPlayer player)
    {
        (m_game, m_player) = (game, player);
        game.Resolve<SignalBus>().Subscribe<OnRoundStateStartedSignal>(OnRoundStateStarted);
    }

    private (string, int) Round =>
        (m_game.Battle.BattleInfo.StageLevel, m_game.Battle.BattleInfo.RoundSettings.RoundIndex);

    public bool ImproveTeam() => m_player.ImproveTeam();

    public bool Prepare() => m_player.Prepare();

    public void Fight()
    {
        if (m_lostRounds.Contains(Round))
            m_game.Units.Enemies.Find(enemy => enemy.IsAlive)?.Fell();
        else
            m_player.Fight();
    }

    private void OnRoundStateStarted(OnRoundStateStartedSignal signal)
    {
        if (signal.CurrentState is ResultState && !m_game.Battle.BattleInfo.IsPlayerWon)
            m_lostRounds.Add(Round);
    }
}
