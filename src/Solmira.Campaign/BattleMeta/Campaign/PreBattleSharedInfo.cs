using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Campaign.Team;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.BattleMeta.Music;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>Opens the screens between two fights, and holds the stage that is chosen for play.</summary>
internal sealed class PreBattleSharedInfo(
    Container container,
    ScreenManager screenManager,
    DeckService deckService,
    [Inject(BattleStageManager.BATTLE_SCREEN)] Node battleScreen
) : IOnLoadComplete
{
    public BattleStage? CurrentSelectedStage { get; set; }

    public static string RarityNumberToRarityName(int rarity) => ((ItemRarity)rarity).ToString();

    /// <summary>Changes to the menu music, if the scene has music.</summary>
    public static void SetupAudioController() =>
        Runtime.Current.Scenes.FindByTag(AudioController.TAG)?.Get<AudioController>().StartMenuSound();

    public void OnLoadComplete() => SetHUDState(false);

    public void SetHUDState(bool activeState) => battleScreen.SetActive(activeState);

    /// <summary>Also closes whatever would else be left under the map, and come up again over the next fight.</summary>
    public void ShowHome(Action? onAfterShow = null, Action? onAfterHide = null)
    {
        screenManager.GetScreen<MapScreen>().Show(null, onAfterShow, onAfterHide);
        HideIfShown<CharacterListScreen>();
        HideIfShown<CharacterSelectionScreen>();
        HideIfShown<UnlockEventScreen>();
        HideIfShown<FinishBattleScreen>();
        SetHUDState(false);
        SetupAudioController();
    }

    /// <summary>From the heroes. These may lie over a defeat, whose own way home asks before it gives up won rounds.</summary>
    public void LeaveHeroes()
    {
        if (screenManager.ScreensStack.OfType<FinishBattleScreen>().Any(static end => end.Controller.HasRoundsToLose))
            HideIfShown<CharacterListScreen>();
        else
            ShowHome();
        HideIfShown<CharacterDetailScreen>();
    }

    public void ShowCharacterSelection(Action? onAfterShow = null, Action? onAfterHide = null)
    {
        Show(screenManager.GetScreen<CharacterSelectionScreen>(), onAfterShow, onAfterHide);
        HideIfShown<FinishBattleScreen>();
    }

    public void ShowCharacterList(Action? onAfterShow = null, Action? onAfterHide = null) =>
        Show(screenManager.GetScreen<CharacterListScreen>(), onAfterShow, onAfterHide);

    public void ShowCharacterDetails(
        CharacterDeckInfo character,
        Action? onAfterShow = null,
        Action? onAfterHide = null
    )
    {
        var screen = screenManager.GetScreen<CharacterDetailScreen>();
        Show(screen, onAfterShow, onAfterHide);
        screen.SetCurrentCharacter(character);
    }

    public void ShowUnlockScreenDescriptionMode(string key)
    {
        var controller = container.Create<UnlockEventScreenController>();
        controller.IsDescriptionMode = true;
        controller.SetPlayerSpell(key);
        screenManager.GetScreen<UnlockEventScreen>().Show(controller);
        SetHUDState(false);
    }

    public int GetRewardRarity(Reward? reward) =>
        reward switch
        {
            PlayerSkillReward => (int)ItemRarity.Rare,
            ItemReward => (int)ItemRarity.Common,
            CharacterReward hero => deckService.GetCharacterDeckInfo(hero.CharacterKey)?.data.Rarity ?? 0,
            _ => 0,
        };

    public string GetRewardRarityString(Reward? reward) =>
        reward switch
        {
            PlayerSkillReward => "rare",
            CharacterReward when GetRewardRarity(reward) is var rarity and > 0 => RarityNumberToRarityName(rarity),
            _ => "common",
        };

    private void Show<TController>(UIScreen<TController> screen, Action? onAfterShow, Action? onAfterHide)
        where TController : class, IScreenController
    {
        screen.Show(container.Create<TController>(), onAfterShow, onAfterHide);
        SetHUDState(false);
    }

    private void HideIfShown<TScreen>()
        where TScreen : IUIScreen
    {
        if (screenManager.IsShown<TScreen>())
            screenManager.GetScreen<TScreen>().Hide();
    }
}
