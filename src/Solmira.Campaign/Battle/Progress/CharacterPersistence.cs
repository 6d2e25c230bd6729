using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>The heroes that the player owns, and their levels.</summary>
[StoredAs("VeldranGames.Modules.AutoChess.CharacterPersistence")]
internal sealed class CharacterPersistence : BasePersistable<CharacterPersistence>
{
    [JsonProperty("m_unlockedCharacters", NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_unlockedCharacters = [];

    [JsonProperty("m_characterLevel", NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, int> m_characterLevel = [];

    /// <summary>In the order in which they were won.</summary>
    public IEnumerable<string> UnlockedCharacters => m_unlockedCharacters;

    public int GetCharacterLevel(string characterKey) => m_characterLevel.GetValueOrDefault(characterKey, 1);

    public void SaveCharacterLevel(string characterKey, int level)
    {
        m_characterLevel[characterKey] = level;
        IsDirty = true;
    }

    public bool IsCharacterUnlocked(string characterKey) => m_unlockedCharacters.Contains(characterKey);

    public void AddUnlockedCharacter(string characterKey) => IsDirty |= m_unlockedCharacters.Add(characterKey);

    public void RemoveUnlockedCharacter(string characterKey)
    {
        m_unlockedCharacters.Remove(characterKey);
        IsDirty = true;
    }
}
