using Corvane.SDK;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>Opens the map when the battle mode has loaded, and answers its questions.</summary>
internal sealed class MapManager(
    StageManager stageManager,
    StagePersistence stagePersistence,
    PreBattleSharedInfo sharedInfo,
    Container container,
    ScreenManager screenManager
) : IOnLoadComplete
{
    private const string PLAYER_NAME_PERSISTENCE_KEY = "player_selected_name";
    private const string DEFAULT_PLAYER_NAME = "PLAYERNAME_";

    /// <summary>The account's nickname, until the player writes another on the map.</summary>
    public static string GetPlayerName()
    {
        var nickname = CorvaneSDK.Player.Player?.Nickname;
        return FennickPlayerPrefs.GetString(
            PLAYER_NAME_PERSISTENCE_KEY,
            string.IsNullOrEmpty(nickname) ? DEFAULT_PLAYER_NAME : nickname
        );
    }

    public static void SetPlayerName(string name) => FennickPlayerPrefs.Set(PLAYER_NAME_PERSISTENCE_KEY, name);

    public void OnLoadComplete() => sharedInfo.ShowHome();

    public IReadOnlyList<BattleStage> GetBattleStageDatas() => stageManager.GetStages();

    public List<BattleStage> GetListOfAvailableStages() =>
        [.. GetBattleStageDatas().Where(stage => stagePersistence.IsStageUnlocked(stage.StageData.Key))];

    public bool IsStageCleared(string stageKey) => stagePersistence.IsStageCleared(stageKey);

    /// <summary>Whether the last stage has been won.</summary>
    public bool IsCampaignCleared =>
        stageManager.GetStages() is [.., var last] && stagePersistence.IsStageCleared(last.StageData.Key);

    /// <summary>Whether a stage has been won of which the story is still to be told.</summary>
    public bool OwesStory => (stagePersistence.UnclaimedStage ?? stagePersistence.UntoldStage) is not null;

    public bool IsStageSelected() => sharedInfo.CurrentSelectedStage is not null;

    public void GoToSelectUnit() => sharedInfo.ShowCharacterSelection();

    /// <summary>The list for browsing: a tap on a card opens the hero's details.</summary>
    public void OpenHeroesScreen() =>
        screenManager.GetScreen<CharacterListScreen>().Show(container.Create<CharacterListScreenController>(false));
}
