using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving;

/// <summary>The books of a campaign. Wins, coins, heroes and levels lie in separate records, which must agree.</summary>
/// <param name="Fault">Null if they do.</param>
internal sealed record Ledger(
    int StagesCleared = 0,
    int Wins = 0,
    int LevelsBought = 0,
    int Coins = 0,
    string? Fault = null
)
{
    /// <summary>Of the loaded game.</summary>
    public static Ledger Of(GameDriver game) =>
        Audit(
            game,
            game.Resolve<StagePersistence>(),
            game.Resolve<CharacterPersistence>(),
            game.Resolve<InventoryPersistence>()
        );

    /// <summary>Of stored records; the loaded game only lends its tables.</summary>
    public static Ledger Of(GameDriver game, IReadOnlyDictionary<string, string?> save)
    {
        return Audit(game, Read<StagePersistence>(), Read<CharacterPersistence>(), Read<InventoryPersistence>());

        T Read<T>()
            where T : ILocalDataPersistable, new()
        {
            var record = new T();
            if (save.GetValueOrDefault(record.Key) is { } text)
                game.Resolve<IJsonNetConverter>().Populate(record, text);
            return record;
        }
    }

    public bool IsBehind(Ledger other) => Wins < other.Wins || LevelsBought < other.LevelsBought;

    /// <exception cref="DriverException">The records disagree, or something of the earlier ones is lost.</exception>
    public void RequireAtLeast(Ledger earlier, string owner)
    {
        if (Fault is not null)
            throw new DriverException($"{owner} is not whole. {Fault}.");
        if (IsBehind(earlier))
            throw new DriverException($"{owner} has gone back from {earlier} to {this}.");
    }

    public override string ToString() =>
        $"{StagesCleared} stages cleared, {Wins} wins, {LevelsBought} levels bought, {Coins} coins";

    private static Ledger Audit(
        GameDriver game,
        StagePersistence progress,
        CharacterPersistence heroes,
        InventoryPersistence purse
    )
    {
        var paid = (
            from stage in game.Resolve<StageManager>().GetStages()
            let key = stage.StageData.Key
            from win in Enumerable.Range(
                1,
                progress.StageRepeatedNumber(key) - (progress.UnclaimedStage == key ? 1 : 0)
            )
            from reward in stage.StageData.Rewards
            select (Reward: reward, IsFirst: win == 1)
        ).ToList();
        var earned = paid.Sum(pay =>
            pay.Reward is ItemReward item
                ? pay.IsFirst
                    ? item.BonusQuantity
                    : item.Quantity
                : 0
        );
        var bought = game
            .Units.AllyUnitDatas.SelectMany(hero => Enumerable.Range(1, heroes.GetCharacterLevel(hero.Key) - 1))
            .ToList();
        var spent = bought.Sum() * BattleUnitLevel.COINS_PER_LEVEL;
        var coins = purse.GetItemQuantity(ItemConstants.SoftCurrency);
        var missing = paid.Select(pay => pay.Reward)
            .OfType<CharacterReward>()
            .FirstOrDefault(hero => !heroes.IsCharacterUnlocked(hero.CharacterKey));

        var fault =
            coins < 0 || coins != earned - spent
                ? $"There are {coins} coins, with {earned} won and {spent} spent on levels"
            : missing is not null ? $"The hero {missing.CharacterKey} was won and is missing"
            : null;
        return new(progress.ClearedStages.Count, progress.ClearedStages.Values.Sum(), bought.Count, coins, fault);
    }
}
