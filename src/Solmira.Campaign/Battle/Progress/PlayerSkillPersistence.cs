using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>The spells that the player owns.</summary>
[StoredAs("VeldranGames.Modules.AutoChess.PlayerSkillPersistence")]
internal sealed class PlayerSkillPersistence : BasePersistable<PlayerSkillPersistence>
{
    [JsonProperty("m_unlockedPlayerSkill", NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_unlockedPlayerSkill = [];

    public bool IsPlayerSkillUnlocked(string skillKey) => m_unlockedPlayerSkill.Contains(skillKey);

    public void AddUnlockedPlayerSkill(string skillKey) => IsDirty |= m_unlockedPlayerSkill.Add(skillKey);

    public void RemoveUnlockedPlayerSkill(string skillKey)
    {
        m_unlockedPlayerSkill.Remove(skillKey);
        IsDirty = true;
    }
}
