namespace Solmira.Campaign.Battle.Deck;

/// <summary>The catalogue of spells. It hands out the same object for a key every time.</summary>
internal sealed class PlayerSkillsDataManager
{
    public IReadOnlyList<PlayerSkillsData> GlobalPlayerSkillDatas { get; private set; } = [];

    public void LoadAllPlayerSkillsData(IEnumerable<PlayerSkillsData> records) => GlobalPlayerSkillDatas = [.. records];

    public PlayerSkillsData GetSkillData(string key) =>
        GlobalPlayerSkillDatas.FirstOrDefault(skill => skill.Key == key)
        ?? throw new KeyNotFoundException($"There is no spell \"{key}\".");

    public List<PlayerSkillsData> GetPlayerDatas(IEnumerable<string> keys) => [.. keys.Select(GetSkillData)];
}
