using Corvane.SDK;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.Accounts;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>Opens the map when the battle mode has loaded, and answers its questions.</summary>
internal sealed class MapManager(
    StageManager stageManager,
    StagePersistence stagePersistence,
    PreBattleSharedInfo sharedInfo,
    Container container,
    ScreenManager screenManager,
    IOstrelSettings settings,
    I18N texts
) : IOnLoadComplete
{
    public int LongestPlayerName => PlayerName.Longest(settings);

    public static string GetPlayerName() => PlayerName.Current;

    /// <param name="name">Held to the same rules as in the profile.</param>
    /// <param name="onRefused">Hears why the player keeps the old name.</param>
    public void SetPlayerName(string name, Action<string> onRefused)
    {
        var shortest = PlayerName.Shortest(settings);
        if (name.Length < shortest)
            onRefused(texts.Get("greyed.short_name", shortest));
        else if (CorvaneSDK.LanguageFilterController.IsWordBanned(name))
            onRefused(texts.Get("screen.change_nickname.banned"));
        else
            PlayerName.Change(
                name,
                onSuccess: null,
                onFailure: () => onRefused(texts.Get("screen.change_nickname.fail_message"))
            );
    }

    public void OnLoadComplete() => sharedInfo.ShowHome();

    public IReadOnlyList<BattleStage> GetBattleStageDatas() => stageManager.GetStages();

    public List<BattleStage> GetListOfAvailableStages() =>
        [.. GetBattleStageDatas().Where(stage => stagePersistence.IsStageUnlocked(stage.StageData.Key))];

    public bool IsStageCleared(string stageKey) => stagePersistence.IsStageCleared(stageKey);

    /// <summary>Whether the last stage has been won.</summary>
    public bool IsCampaignCleared =>
        stageManager.GetStages() is [.., var last] && stagePersistence.IsStageCleared(last.StageData.Key);

    /// <summary>Whether a stage has been won of which the title card or cinematic is still to be seen.</summary>
    public bool OwesAct =>
        (stagePersistence.UnclaimedStage ?? stagePersistence.UntoldStage) is { } stageKey
        && stageManager.GetStageRewards(stageKey)?.Exists(reward => reward is ActReward) == true;

    public bool IsStageSelected() => sharedInfo.CurrentSelectedStage is not null;

    public void GoToSelectUnit() => sharedInfo.ShowCharacterSelection();

    /// <summary>The list for browsing: a tap on a card opens the hero's details.</summary>
    public void OpenHeroesScreen() =>
        screenManager.GetScreen<CharacterListScreen>().Show(container.Create<CharacterListScreenController>(false));
}
