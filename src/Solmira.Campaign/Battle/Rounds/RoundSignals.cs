namespace Solmira.Campaign.Battle.Rounds;

internal sealed record OnStageStartedSignal(BattleStageData Data, int RoundsNumber);

internal sealed record OnStageEndedSignal(BattleInfo StageResultData);

/// <summary>Both teams and the modifiers are on the board. In a stage's first round the snapshot's teams are empty.</summary>
internal sealed record OnRoundStartedSignal(BattleInfo BattleInfo);

internal sealed record OnRoundResultSignal(BattleInfo BattleInfo);

/// <summary>Fired by every state of a round but <see cref="InterstitialViewState"/>.</summary>
internal sealed record OnRoundStateStartedSignal(IState CurrentState);

/// <inheritdoc cref="OnRoundStateStartedSignal"/>
internal sealed record OnRoundStateEndedSignal(IState CurrentState);

/// <summary>Whoever is left celebrates or stands still for a moment, before the fight's state ends.</summary>
internal sealed record OnFightDecidedSignal(bool IsWon);

/// <summary>The seconds that the fight has left; about once a second.</summary>
internal sealed record OnTimerUpdateSignal(float CurrentTime);

internal sealed record OnTimerEndSignal;

internal sealed record OnBattleReadyClickedSignal;

internal sealed record OnRoundPresentationClosedSignal;
