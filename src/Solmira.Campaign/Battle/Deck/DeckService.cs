using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Deck;

/// <summary>
/// The five heroes that the player takes into a stage, and the lists that they are picked from. A rebuild replaces the
/// lists, so read them anew after each notification.
/// </summary>
internal sealed class DeckService : IInitializable, IOnLoadComplete
{
    public const string DECK_KEY = "actualDeck";
    public const int DECK_SIZE = 5;
    public const int NO_SLOT = -1;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleUnitLevel m_unitLevel = null!;

    [Inject]
    private readonly PlayerSkillsDataManager m_skillsData = null!;

    [Inject]
    private readonly CharacterPersistence m_characterPersistence = null!;

    [Inject]
    private readonly PlayerSkillPersistence m_skillPersistence = null!;

    private CharacterDeckInfo? m_pendingCharacter;

    public event Action? onPlayerDeckUpdated;
    public event Action? onCharacterListUpdated;
    public event Action? onSpellListUpdated;

    /// <summary>An empty slot holds null.</summary>
    public List<CharacterDeckInfo?> PlayerDeck { get; private set; } = Padded([]);
    public List<CharacterDeckInfo> AllCharacters { get; private set; } = [];
    public List<CharacterDeckInfo> AllUnlockedCharacters { get; private set; } = [];
    public List<PlayerSkillDeckInfo> AllSkills { get; private set; } = [];
    public List<PlayerSkillDeckInfo> AllUnlockedSkills { get; private set; } = [];
    public List<PlayerSkillDeckInfo> PlayerSkillDeck => AllUnlockedSkills;
    public int CurrentOpenDeckSlot { get; private set; } = NO_SLOT;

    /// <summary>Whether there is an unlocked hero outside the deck.</summary>
    public bool IsAnyoneFree => AllUnlockedCharacters.Exists(hero => !HasCharacterInPlayerDeck(hero.data.Key));

    /// <summary>The latest free hero who has not been on offer for the team yet.</summary>
    public CharacterDeckInfo? Newcomer =>
        AllUnlockedCharacters.FindLast(hero =>
            !HasCharacterInPlayerDeck(hero.data.Key) && !FennickPlayerPrefs.GetBool(PreferenceOf(hero))
        );

    /// <summary>Keeps a small roster from filling the deck by itself, for a lesson that deals its own.</summary>
    public bool LockAutoLoad { get; set; }

    public void Initialize()
    {
        m_signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        m_signalBus.Subscribe<OnUnitLevelUpSignal>(OnLevelUpgraded);
    }

    public void OnLoadComplete()
    {
        LoadSavedDeck();
        LoadAllCharacters();
        if (!LockAutoLoad && IsPlayerDeckEmpty())
            DealFirstHeroes();
        LoadAllSpells();
    }

    /// <summary>Only the saved keys count: the records come from the current table.</summary>
    public void LoadSavedDeck() => PlayerDeck = Padded(ReadSavedKeys()?.Take(DECK_SIZE).Select(CreateDeckInfo) ?? []);

    public void LoadAllCharacters()
    {
        var wasAutomatic = AllUnlockedCharacters.Count is > 0 and <= DECK_SIZE;
        AllCharacters = m_unitManager.AllyUnitDatas.ConvertAll(CreateDeckInfo);
        AllUnlockedCharacters = AllCharacters.FindAll(character => character.isUnlocked);
        if (!LockAutoLoad && AllUnlockedCharacters.Count <= DECK_SIZE)
            SetDeck(AllUnlockedCharacters);
        else if (!LockAutoLoad && !IsPlayerDeckEmpty() && (wasAutomatic || ReadSavedKeys() is null))
            SaveDeck(); // The automatic deck ends here. The next start would find none, or one from before it grew.
        onCharacterListUpdated?.Invoke();
    }

    public void LoadAllSpells()
    {
        AllSkills = [.. m_skillsData.GlobalPlayerSkillDatas.Select(CreateDeckInfo)];
        AllUnlockedSkills = AllSkills.FindAll(skill => skill.isUnlocked);
        onSpellListUpdated?.Invoke();
    }

    /// <summary>A hero who is kept aside is saved in the slot that waits for them.</summary>
    public void SaveDeck()
    {
        var heroes = PlayerDeck.Select((slot, index) => index == CurrentOpenDeckSlot ? m_pendingCharacter : slot);
        FennickPlayerPrefs.Set(DECK_KEY, JsonConvert.SerializeObject(heroes.Select(hero => hero?.data)));
    }

    public CharacterDeckInfo CreateDeckInfo(PlayerBattleUnitData data) =>
        new()
        {
            data = data,
            isUnlocked = m_characterPersistence.IsCharacterUnlocked(data.Key),
            currentLevel = m_unitLevel.GetCharacterLevel(data.Key),
            maxLevel = m_unitLevel.UnitMaximumLevel(data.Key),
            iconSprite = m_assetService.GetCharacterImage(data.Key),
            menuSprite = m_assetService.GetBattleCharacterMenuSprite(data.Key),
            bannerSprite = m_assetService.GetBattleCharacterSprite(data.Key),
            classIcon = m_assetService.GetClassIconSprite(data.Category),
        };

    public PlayerSkillDeckInfo CreateDeckInfo(PlayerSkillsData data) =>
        new() { data = data, isUnlocked = m_skillPersistence.IsPlayerSkillUnlocked(data.Key) };

    /// <summary>Empties a slot and keeps its hero aside, until another is chosen or it is put back.</summary>
    public void OpenDeckSlot(int index)
    {
        if (CurrentOpenDeckSlot != NO_SLOT)
            return;
        (m_pendingCharacter, PlayerDeck[index], CurrentOpenDeckSlot) = (PlayerDeck[index], null, index);
        onPlayerDeckUpdated?.Invoke();
    }

    public void SetCharacter(CharacterDeckInfo character)
    {
        if (CurrentOpenDeckSlot == NO_SLOT || HasCharacterInPlayerDeck(character.data.Key))
            return;
        CloseSlot(character);
        SaveDeck();
        onPlayerDeckUpdated?.Invoke();
    }

    public void SetSlotToPendingCharacter()
    {
        CloseSlot(m_pendingCharacter);
        onPlayerDeckUpdated?.Invoke();
    }

    /// <summary>Keys that name no hero are skipped.</summary>
    public void OverridePlayerDeck(IEnumerable<string> battleUnitKeys, bool saveDeck)
    {
        SetDeck(battleUnitKeys.Select(CreateDeckInfo).OfType<CharacterDeckInfo>());
        if (saveDeck)
            SaveDeck();
    }

    /// <summary>For when the player is shown all who are free.</summary>
    public void NoteNewcomers()
    {
        while (Newcomer is { } hero)
            FennickPlayerPrefs.Set(PreferenceOf(hero), true);
    }

    public List<PlayerBattleUnitData> GetPlayerDeckAsUnitData() =>
        [.. PlayerDeck.OfType<CharacterDeckInfo>().Select(slot => slot.data)];

    public bool HasCharacterInPlayerDeck(string key) => PlayerDeck.Exists(slot => slot?.data.Key == key);

    public CharacterDeckInfo? GetCharacterDeckInfo(string? key) => AllCharacters.Find(hero => hero.data.Key == key);

    public PlayerSkillDeckInfo? GetPlayerSkillInfo(string key) => AllSkills.Find(skill => skill.data.Key == key);

    public bool IsPlayerDeckEmpty() => GetFirstCharacterOnDeck() is null;

    public CharacterDeckInfo? GetFirstCharacterOnDeck() => PlayerDeck.Find(slot => slot is not null);

    private static string PreferenceOf(CharacterDeckInfo hero) => $"offered_{hero.data.Key}";

    private static List<CharacterDeckInfo?> Padded(IEnumerable<CharacterDeckInfo?> entries)
    {
        List<CharacterDeckInfo?> deck = [.. entries];
        while (deck.Count < DECK_SIZE)
            deck.Add(null);
        return deck;
    }

    /// <summary>A key or null for each slot; null if no deck is saved or it cannot be read.</summary>
    private static List<string?>? ReadSavedKeys()
    {
        try
        {
            return JsonConvert
                .DeserializeObject<JArray>(FennickPlayerPrefs.GetString(DECK_KEY))
                ?.Select(slot => (slot as JObject)?["key"]?.ToString())
                .ToList();
        }
        catch (Exception error) when (error is JsonException or InvalidCastException)
        {
            return null;
        }
    }

    private CharacterDeckInfo? CreateDeckInfo(string? key) =>
        m_unitManager.GetPlayerUnitDataByKey(key) is { } data ? CreateDeckInfo(data) : null;

    /// <summary>For a roster that has outgrown the automatic deck before that was saved.</summary>
    private void DealFirstHeroes()
    {
        var first = m_characterPersistence.UnlockedCharacters.Take(DECK_SIZE).ToHashSet();
        SetDeck(AllUnlockedCharacters.Where(hero => first.Contains(hero.data.Key)));
    }

    private void SetDeck(IEnumerable<CharacterDeckInfo?> entries)
    {
        PlayerDeck = Padded(entries);
        onPlayerDeckUpdated?.Invoke();
    }

    private void CloseSlot(CharacterDeckInfo? character) =>
        (PlayerDeck[CurrentOpenDeckSlot], CurrentOpenDeckSlot, m_pendingCharacter) = (character, NO_SLOT, null);

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.Reward is CharacterReward)
            LoadAllCharacters();
        else if (signal.Reward is PlayerSkillReward)
            LoadAllSpells();
    }

    private void OnLevelUpgraded()
    {
        var slots = PlayerDeck;
        LoadAllCharacters();
        m_pendingCharacter = Rebuilt(m_pendingCharacter);

        // In the middle of an edit the slots stay as they were: an automatic deck would hold the pending hero twice.
        SetDeck((CurrentOpenDeckSlot == NO_SLOT ? PlayerDeck : slots).Select(Rebuilt));

        CharacterDeckInfo? Rebuilt(CharacterDeckInfo? entry) => GetCharacterDeckInfo(entry?.data.Key);
    }
}
