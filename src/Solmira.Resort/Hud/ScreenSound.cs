using Solmira.Common.Core.Audio;
using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.Trade.Ships.Screen;
using Solmira.Resort.UI;
using Solmira.Resort.World.CleanUp;

namespace Solmira.Resort.Hud;

/// <summary>Asks for a sound, named after the screen, whenever one opens or closes.</summary>
internal sealed class ScreenSound(
    SignalBus signalBus,
    AudioManager audioManager,
    DialogManager dialogManager,
    ScreenManager screenManager
) : IScreenSound, IInitializable
{
    private const string PLAY_SHOW = "play_ui_show_";
    private const string PLAY_HIDE = "play_ui_hide_";
    private const string PLAY_SHOW_GENERIC_SCREEN = "play_ui_generic_screenshow";
    private const string PLAY_HIDE_GENERIC_SCREEN = "play_ui_generic_screenhide";

    public string GetShowNameEvent(IUIScreen screen) =>
        screen switch
        {
            _ when IsTooltip(screen) => PLAY_SHOW + "tooltipscreen",
            FactoryScreen factory when IfKnown($"{PLAY_SHOW}{factory.BuildingModelKey}_screen") is { } own => own,
            TechnologyCenterScreen or RuinsStorageScreen when IfKnown($"{PLAY_SHOW}{screen.Key}_screen") is { } own =>
                own,
            WorkshopScreen hall when IfKnown($"{PLAY_SHOW}{hall.BuildingModelKey}_screen") is { } own => own,
            ActScreen act when act.ActKey.Contains("act") => "play_feedbacks_act",
            _ => PLAY_SHOW + NameOf(screen),
        };

    /// <summary>Empty for a screen that closes silently.</summary>
    public string GetHideNameEvent(IUIScreen screen) =>
        screen switch
        {
            _ when IsTooltip(screen) => "",
            FactoryScreen factory when IfKnown($"{PLAY_HIDE}{factory.BuildingModelKey}_screen") is { } own => own,
            RuinsStorageScreen when IfKnown($"{PLAY_HIDE}{screen.Key}_screen") is { } own => own,
            DragObjectScreen or FixableScreen => "",
            ShopScreen when screenManager.IsShown<DragObjectScreen>() => "",
            WorkshopScreen hall when IfKnown($"{PLAY_HIDE}{hall.BuildingModelKey}_screen") is { } own => own,
            _ => PLAY_HIDE + NameOf(screen),
        };

    public void Initialize()
    {
        signalBus.Subscribe<OnScreenBeforeShowSignal>(OnScreenBeforeShow);
        signalBus.Subscribe<OnScreenBeforeHideSignal>(OnScreenBeforeHide);
    }

    public void PostShowScreenSound(IUIScreen screen) => Post(GetShowNameEvent(screen), PLAY_SHOW_GENERIC_SCREEN);

    public void PostHideScreenSound(IUIScreen screen) => Post(GetHideNameEvent(screen), PLAY_HIDE_GENERIC_SCREEN);

    private static string NameOf(IUIScreen screen) => screen.GetType().Name.ToLowerInvariant();

    private static bool IsTooltip(IUIScreen screen) =>
        screen is CargoShipPopUpScreen || NameOf(screen).Contains("tooltip");

    private string? IfKnown(string sound) => audioManager.CheckIfEventExists(sound) ? sound : null;

    private void OnScreenBeforeShow(OnScreenBeforeShowSignal signal)
    {
        var screen = signal.Screen;
        if (screen is DialogScreen ? !IsMiniDialog(screen) : screen.PlayOpenScreenSoundAutomatically)
            PostShowScreenSound(screen);
    }

    private void OnScreenBeforeHide(OnScreenBeforeHideSignal signal)
    {
        if (!IsMiniDialog(signal.Screen))
            PostHideScreenSound(signal.Screen);
    }

    private bool IsMiniDialog(IUIScreen screen) =>
        screen is DialogScreen dialog && dialogManager.IsMiniDialog(dialog.Controller.Key);

    private void Post(string sound, string generic)
    {
        if (sound != "" && Array.Find([sound, generic], audioManager.CheckIfEventExists) is { } known)
            audioManager.PostEvent(known, audioManager.Node);
    }
}
