namespace Solmira.Game.Tests.Battle.Effects;

public sealed class SummonTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAllysDeathBringsASummonThatIsGoneInTheNextRoundAndInARetry(bool isWon)
    {
        using var game = GameDriver.Loaded();
        game.SetUpFight(
            new FightPlan([new("oru", 0, 2), new("glof", 3, 2)], [new("grunt", 7, 2)]) { Rounds = 2, EnemyHealth = 50 }
        );
        game.Ready();

        game.Unit("glof").Set((Stats.Health, 0));
        game.Until(() => game.Units.IsUnitOnTeam("nutkin_mini", BattleUnitType.Ally));
        (isWon ? game.Units.Enemies : game.Units.Allies).ForEach(unit => unit.Set((Stats.Health, 0)));
        Assert.Equal(isWon, game.FinishRound().IsPlayerWon);
        if (!isWon)
            game.Tap("Retry");
        game.UntilState<PreparationState>();

        Assert.Equal(["glof", "oru"], game.Units.Allies.Select(unit => unit.BattleUnitData.Key).Order());
    }
}
