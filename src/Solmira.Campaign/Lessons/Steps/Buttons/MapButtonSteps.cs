using Solmira.Campaign.BattleMeta.Campaign.Map;

namespace Solmira.Campaign.Lessons.Steps.Buttons;

internal enum MapScreenButton
{
    Heroes,
    Shop,
    Guild,
    Settings,
    SoftCurrency,
    Play,
}

/// <summary>Has one of the buttons around the map pressed.</summary>
internal sealed class ClickOnMapScreenButtonTutorialStep(MapScreenButton mapScreenButton)
    : ClickOnButtonTutorialStep<MapScreen>(map =>
        mapScreenButton switch
        {
            MapScreenButton.Heroes => map.HeroesButton,
            MapScreenButton.Shop => map.ShopButton,
            MapScreenButton.Guild => map.GuildButton,
            MapScreenButton.Settings => map.SettingsButton,
            MapScreenButton.SoftCurrency => map.SoftCurrencyButton,
            MapScreenButton.Play => map.StartStageButton,
            _ => null,
        }
    );

internal sealed class ClickOnStartStageTutorialStep()
    : ClickOnButtonTutorialStep<MapScreen>(map => map.StartStageButton);

internal sealed class SelectBattleStageTutorialStep(string stageKey)
    : ClickOnButtonTutorialStep<MapScreen>(map =>
        map.BattleStageViews.FirstOrDefault(view => view.CurrentStage?.StageData.Key == stageKey)?.SelectStageButton
    );
