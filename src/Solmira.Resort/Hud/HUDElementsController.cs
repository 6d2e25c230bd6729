using Solmira.Common.Hud;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Events.Hud;
using Solmira.Resort.Friends.Mailbox;
using Solmira.Resort.Guilds;
using Solmira.Resort.Hud.Battle;
using Solmira.Resort.Hud.Buttons;
using Solmira.Resort.Hud.Offers;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Loading;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.Shop;
using Solmira.Resort.UI;

namespace Solmira.Resort.Hud;

/// <summary>Decides which widgets of the city's HUD show, as screens open and close and during a visit.</summary>
internal sealed partial class HUDElementsController : Component, IHud, IOnFriendLoadComplete
{
    internal required HUDPlayer m_hudPlayerXp;
    internal required HUDCurrency m_hudSoftCurrency;
    internal required HUDCurrency m_hudHardCurrency;
    internal required HUDCargoShip m_hudCargoShip;
    internal required HUDPartyRoom m_hudPartyRoom;
    internal required HUDSettings m_hudSettings;
    internal required HUDMail m_hudMail;
    internal required HUDEvents m_hudEvents;
    internal required HUDShop m_hudShop;
    internal required HUDSpecialOffers m_hudSpecialOffers;
    internal required HUDPiggyBank m_hudPiggyBank;
    internal required HUDResortLevel m_hudResortLevel;
    internal required HUDTradingPost m_hudActorDeal;
    internal required HUDStorage m_hudStorage;
    internal required HUDProfile m_hudProfile;
    internal required HUDGuild m_hudGuild;
    internal required HUDSocial m_hudSocial;
    internal required HUDGameFeedback m_hudGameFeedback;
    internal required HUDFriendInfo m_hudFriendInfo;
    internal required HUDGreenhouse m_hudGreenhouse;
    internal required AutoChessOpenButton m_battleButton;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IFriendMode m_friendModeManager = null!;

    [Inject]
    private readonly HUDQuests m_hudQuests = null!;

    private bool m_hasTutorialOverride;
    private IReadOnlyList<string> m_ignoreOverrideScreenName = [];

    /// <summary>What the screen in front has asked for. No widget depends on it.</summary>
    public HUDElements RequestedElements { get; private set; }

    public HUDElements HudElementsOverride { get; private set; }

    /// <summary>Every widget of the player's own resort, in the order in which they are shown.</summary>
    private IHUD[] OwnWidgets =>
        field ??= [
            m_hudPlayerXp,
            m_hudSoftCurrency,
            m_hudHardCurrency,
            m_hudCargoShip,
            m_hudPartyRoom,
            m_hudSettings,
            m_hudQuests,
            m_hudShop,
            m_hudResortLevel,
            m_hudActorDeal,
            m_hudStorage,
            m_hudMail,
            m_hudSpecialOffers,
            m_hudPiggyBank,
            m_hudEvents,
            m_hudProfile,
            m_hudGuild,
            m_hudGameFeedback,
            m_hudSocial,
            m_hudGreenhouse,
        ];

    public void OnLoadComplete()
    {
        if (m_friendModeManager.IsFriendMode)
            FriendModeHUD();
    }

    /// <summary>While the override is on, the HUD stays as it is, and heeds only the screens that the list names.</summary>
    public void SetHudElementsOverride(
        HUDElements elementsOverride,
        bool tutorialOverride,
        IReadOnlyList<string> ignoreOverrideScreenName
    ) =>
        (HudElementsOverride, m_hasTutorialOverride, m_ignoreOverrideScreenName) = (
            elementsOverride,
            tutorialOverride,
            ignoreOverrideScreenName
        );

    public void RefreshInGameElements() => SetInGameElements(m_screenManager.GetLastScreen());

    /// <summary>Each widget still applies its own gate.</summary>
    public void EnableAllInGameElements()
    {
        if (!m_hasTutorialOverride)
            Array.ForEach(OwnWidgets, widget => widget.Visible());
    }

    public void DisableAllInGameElements() => Array.ForEach(OwnWidgets, widget => widget.Invisible());

    /// <summary>Nothing of the player's own may be used over another's resort.</summary>
    public void FriendModeHUD()
    {
        DisableAllInGameElements();
        m_battleButton.Node.SetActive(false);
        m_hudFriendInfo.Visible();
    }

    public IHUD? GetHUDClass(HUDElements hud) => hud == HUDElements.None ? null : m_hudPlayerXp;

    public Node? GetHUDObject(HUDElements hud) => GetHUDClass(hud)?.TargetTransform;

    protected override void OnCreate()
    {
        Listen<OnScreenBeforeShowSignal>(OnScreenBeforeShow);
        Listen<OnScreenAfterShowSignal>(signal => SetInGameElements(signal.Screen));
        Listen<OnScreenAfterHideSignal>(OnScreenAfterHide);
    }

    private void OnScreenBeforeShow(OnScreenBeforeShowSignal signal)
    {
        if (!m_screenManager.HasScreenEnqueueded())
            SetInGameElements(signal.Screen);
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen.IgnoreHUDUpdate)
            signal.Screen.IgnoreHUDUpdate = false;
        else
            ShowPreviousInGameElements(signal.Screen);
    }

    private void SetInGameElements(IUIScreen? screen)
    {
        if (screen is not null && (!m_hasTutorialOverride || IsIgnoreOverrideScreenHud(screen)))
            RequestedElements = screen.HUDElements;
    }

    private void ShowPreviousInGameElements(IUIScreen hidden)
    {
        if (m_screenManager.HasScreenEnqueueded())
            return;
        if (m_screenManager.GetLastScreen(hidden) is { } remaining)
        {
            SetInGameElements(remaining);
            if (remaining is DialogScreen && m_screenManager.GetPreviousShownScreen(remaining) is null)
                ShowHomeElements();
        }
        else if (m_screenManager.IsCurrentQueuedScreenActive)
            SetInGameElements(m_screenManager.CurrentQueuedScreen);
        else
            ShowHomeElements();
    }

    private void ShowHomeElements()
    {
        if (m_friendModeManager.IsFriendMode)
            FriendModeHUD();
        else
            EnableAllInGameElements();
    }

    private bool IsIgnoreOverrideScreenHud(IUIScreen screen) =>
        m_ignoreOverrideScreenName.Any($"{screen.Node.Name} ({screen.GetType().Name})".Contains);
}
