using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Economy.Catalogue;

/// <summary>The members' names are part of the buildings' text keys.</summary>
internal enum BuildingType
{
    Default = 0,
    Storage = 1,
    Factory = 2,
    Decoration = 6,
    Cargo_Ship = 9,
    Trading_Post,
    Workshop,
    Housing,
    Attraction,
    Storage_Placebo,
    Daily_Task,
    Party_Room,
    Regatta,
    Drug_Dealer,
    Technology_Center,
    Ruin,
}

/// <summary>What all buildings of one kind have in common. The upgrade row of a level is the one that reaches it.</summary>
internal interface IBuildingModel
{
    int Id { get; }
    string Key { get; }

    /// <summary>Whether it starts at level 1, with nothing to build or restore.</summary>
    bool IsUnlocked { get; }
    float XpFromBuying { get; }

    /// <summary>Unless it is empty, the id of the model's first building.</summary>
    Guid SharedInstanceId { get; }
    string Name { get; }

    /// <summary>The name of several, where a text gives one.</summary>
    string Plural { get; }

    /// <summary>As a sentence says it: "the Orchard", but "Zuzu's Wagon".</summary>
    string NameInSentence { get; }
    BuildingType Type { get; }
    bool IsProducer => Type is BuildingType.Factory or BuildingType.Workshop;

    /// <summary>The level before the first row.</summary>
    int GetInitialLevel();

    int FindFirstUpgradeLevel();

    int FindLastUpgradeLevel();

    BuildingUpgrade GetBuildingUpgrade(int level);

    bool HasBuildingUpgrade(int level);

    int UpgradesCount();

    /// <summary>What opens it once it has been built.</summary>
    IEnumerable<ItemRequirement> MaterialsToOpen =>
        !IsUnlocked && HasBuildingUpgrade(1) ? GetBuildingUpgrade(1).Requirements.OfType<ItemRequirement>() : [];

    /// <summary>The place of a level's row among all rows, from 1.</summary>
    int GetBuildingStageByLevel(int level);

    /// <summary>A level as the player is told it: the one before the first row is 0.</summary>
    int ShownStage(int level) => level + Math.Abs(FindFirstUpgradeLevel()) + 1;

    /// <summary>The level whose look stands for a level: the one that its row names, else itself.</summary>
    int ShownLevel(int level) =>
        HasBuildingUpgrade(level)
        && GetBuildingUpgrade(level).TargetLevelAsInt is var target and not BuildingUpgrade.DEFAULT_TARGET_LEVEL
            ? target
            : level;
}

/// <summary>A row of the table "building".</summary>
[StoredAs("BuildingModel")]
internal sealed class BuildingModel : IBuildingModel
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [JsonProperty("levels", NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<int, BuildingUpgrade> m_upgrades = [];

    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("building_type")]
    public BuildingType Type { get; init; }

    [JsonProperty("is_unlocked")]
    public bool IsUnlocked { get; init; }

    [JsonProperty("xp_from_buying")]
    public float XpFromBuying { get; init; }

    [JsonProperty("shared_instance_id")]
    public Guid SharedInstanceId { get; init; }

    public string Name => m_i18N.Get($"building.{Type}.{Key}.name");
    public string Plural => m_i18N.GetOrDefault($"building.{Type}.{Key}.plural", Name);
    public string NameInSentence =>
        m_i18N.GetOrDefault($"building.{Type}.{Key}.in_sentence", m_i18N.Get("building.in_sentence", Name));

    public int GetInitialLevel() => FindFirstUpgradeLevel() - 1;

    public int FindFirstUpgradeLevel() => HasRows() ? m_upgrades.Keys.Min() : 0;

    public int FindLastUpgradeLevel() => HasRows() ? m_upgrades.Keys.Max() : 1;

    public BuildingUpgrade GetBuildingUpgrade(int level) => m_upgrades[level];

    public bool HasBuildingUpgrade(int level) => m_upgrades.ContainsKey(level);

    public int UpgradesCount() => m_upgrades.Count;

    public int GetBuildingStageByLevel(int level)
    {
        if (HasBuildingUpgrade(level))
            return m_upgrades.Keys.Count(row => row <= level);
        Log.Error($"[BuildingModel][GetBuildingStageByLevel] Not contains key {level}");
        return 0;
    }

    private bool HasRows()
    {
        if (m_upgrades.Count == 0)
            Log.Warning($"Missing upgrade levels for: {Key}");
        return m_upgrades.Count > 0;
    }
}
