using Solmira.Campaign.Battle.Progress;
using Solmira.Common.Hud;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>Follows the screens of the battle mode, and shows just the HUD elements that the top one asks for.</summary>
internal sealed class HudManager : Component, IOnLoadComplete
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    // Over all screens. None of those that ask for a counter has a button in that corner, as the map does.
    public static Node Template() =>
        Kit.Canvas(
                SortingLayers.DRAGGABLES,
                0,
                Kit.Screen(CurrencyHUD.Template().Anchored(Anchor.TopRight, Theme.MARGIN, 30))
                    .With(new SafeAreaHelper())
            )
            .Named(nameof(HudManager))
            .With(new HudManager());

    public void OnLoadComplete() => DisableAllElements();

    public void DisableAllElements()
    {
        foreach (var element in Enum.GetValues<HUDElements>())
            GetHudObject(element)?.Invisible();
    }

    public void EnableHudElements(IUIScreen screen)
    {
        foreach (var element in Enum.GetValues<HUDElements>())
            if (element != HUDElements.None && screen.HUDElements.HasFlag(element))
                GetHudObject(element)?.Visible();
    }

    protected override void OnCreate()
    {
        Listen<OnScreenBeforeShowSignal>(signal => OnScreenBeforeShow(signal.Screen));
        Listen<OnScreenAfterShowSignal>(signal => OnScreenAfterShow(signal.Screen));
        Listen<OnScreenAfterHideSignal>(signal => OnScreenAfterHide(signal.Screen));
    }

    private void OnScreenBeforeShow(IUIScreen screen)
    {
        if (screen is TooltipGenericScreen)
            return;
        DisableAllElements();
        if (!m_screenManager.HasScreenEnqueueded())
            EnableHudElements(screen);
    }

    // Another screen may have opened over it by now.
    private void OnScreenAfterShow(IUIScreen screen)
    {
        if (screen == m_screenManager.GetLastScreen())
            EnableHudElements(screen);
    }

    private void OnScreenAfterHide(IUIScreen screen)
    {
        if (screen.IgnoreHUDUpdate)
            screen.IgnoreHUDUpdate = false;
        else if (!m_screenManager.HasScreenEnqueueded())
            ShowPreviousScreenElements(screen);
    }

    private void ShowPreviousScreenElements(IUIScreen hidden)
    {
        var queued = m_screenManager.IsCurrentQueuedScreenActive ? m_screenManager.CurrentQueuedScreen : null;
        DisableAllElements();
        if ((m_screenManager.GetLastScreen(hidden) ?? queued) is { } uncovered)
            EnableHudElements(uncovered);
    }

    private HUDBase? GetHudObject(HUDElements element) =>
        Node.FindAll<HUDBase>().Find(hud => hud.Node.Name == element.ToString());
}
