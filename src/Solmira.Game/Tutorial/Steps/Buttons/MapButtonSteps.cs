namespace Solmira.Game.Tutorial.Steps.Buttons;

/// <summary>Has one of the buttons around the map pressed.</summary>
internal sealed class ClickOnMapScreenButtonTutorialStep(Func<MapScreen, Button> pick)
    : ClickOnButtonTutorialStep<MapScreen>(pick);

internal sealed class ClickOnStartStageTutorialStep()
    : ClickOnButtonTutorialStep<MapScreen>(map => map.StartStageButton);

internal sealed class SelectBattleStageTutorialStep(string stageKey)
    : ClickOnButtonTutorialStep<MapScreen>(map =>
        map.BattleStageViews.FirstOrDefault(view => view.CurrentStage?.StageData.Key == stageKey)?.SelectStageButton
    );
