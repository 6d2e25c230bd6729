namespace Solmira.Common.Economy;

/// <summary>Bound only in the resort: the campaign gives no experience.</summary>
public interface IPlayerLevel
{
    int CurrentPlayerLevel { get; }
}

/// <summary>Fired once for a gain, with the last level that it reached.</summary>
public sealed record OnPlayerLevelUpSignal(int Level);
