/*
 * Keeps the stored tally of battles: each result raises the total and one of the two outcome
 * counters, and sets IsDirty in the same assignment.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Modes;

/// <summary>Counts finished games.</summary>
[StoredAs("VeldranGames.Modules.AutoChess.AutoChessPersistence")]
public sealed class AutoChessPersistence : BasePersistable<AutoChessPersistence>
{
    [JsonProperty("games_played")]
    public int GamesPlayed { get; private set; }

    [JsonProperty("games_won")]
    public int GamesWon { get; private set; }

    /// <summary>
    /// The stored key is games_lost, unlike the property's name; changing the key would lose the
    /// count in existing saves.
    /// </summary>
    [JsonProperty("games_lost")]
    public int GamesLoses { get; private set; }

    public void OnGameWin() => (GamesPlayed, GamesWon, IsDirty) = (GamesPlayed + 1, GamesWon + 1, true);

    public void OnGameLose() => (GamesPlayed, GamesLoses, IsDirty) = (GamesPlayed + 1, GamesLoses + 1, true);
}
