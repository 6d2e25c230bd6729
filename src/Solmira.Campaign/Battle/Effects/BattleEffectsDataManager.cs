namespace Solmira.Campaign.Battle.Effects;

/// <summary>The effect records, by the skill that they belong to.</summary>
internal sealed class BattleEffectsDataManager
{
    private Dictionary<string, BattleEffectsData[]> m_skills = [];

    public IReadOnlyList<BattleEffectsData> BattleEffectsDatas { get; private set; } = [];

    public void SetupEffects(IEnumerable<BattleEffectsData?> records)
    {
        BattleEffectsDatas = [.. records.OfType<BattleEffectsData>()];
        m_skills = BattleEffectsDatas
            .GroupBy(record => record.Key)
            .ToDictionary(skill => skill.Key, skill => skill.ToArray());
    }

    public bool HasSkill(string key) => m_skills.ContainsKey(key);

    /// <summary>The skill's records in the table's order. An unknown skill is logged and has none.</summary>
    public IReadOnlyList<BattleEffectsData> GetEffects(string key)
    {
        if (m_skills.TryGetValue(key, out var records))
            return records;
        Log.Error($"Skill {key} has no data found!");
        return [];
    }
}
