using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Common.Tutorial;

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

/// <summary>Nothing calls this yet.</summary>
internal sealed class ClickOnStartStageTutorialStep()
    : ClickOnButtonTutorialStep<MapScreen>(map => map.StartStageButton);

/// <summary>
/// Shows a player who has not been there the way to the resort, and leaves them free. The next press ends it, whatever it hits.
/// </summary>
internal sealed class ShowWayToResortTutorialStep : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        if (TutorialManager.HasBeenElsewhere)
        {
            CompleteStep();
            return;
        }
        LockManager.Unlock();
        var button = m_screenManager.GetScreen<MapScreen>().ResortButton;
        TutorialPointer.ShowPointer(new(button.Node, PointerDirection.Down) { IsHardTutorial = false });
        Run(WaitForPress());
    }

    private IEnumerator<Wait> WaitForPress()
    {
        yield return Wait.Until(() => Pointer.WentDown);
        CompleteStep();
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class SelectBattleStageTutorialStep(string stageKey)
    : ClickOnButtonTutorialStep<MapScreen>(map =>
        map.BattleStageViews.FirstOrDefault(view => view.CurrentStage?.StageData.Key == stageKey)?.SelectStageButton
    );
