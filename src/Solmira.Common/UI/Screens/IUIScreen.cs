using Solmira.Common.Hud;

namespace Solmira.Common.UI.Screens;

/// <summary>Carries what a screen presents and the callbacks that it reports to.</summary>
public interface IScreenController;

/// <summary>Answers the back key when nothing in front of it has a use for that.</summary>
public interface IBackKeyTaker
{
    /// <returns>False if it has none either.</returns>
    bool TakeBackKey();
}

/// <summary>A screen as the manager, the signals and their listeners see it.</summary>
public interface IUIScreen : IBackKeyTaker
{
    /// <summary>The name of the screen's node up to "Screen": "FinishBattle" for the FinishBattleScreen.</summary>
    string Key { get; }
    Node Node { get; }
    Canvas Canvas { get; }
    CanvasGroup CanvasGroup { get; }
    int OrderInLayer { get; }
    int DefaulSortingOrder { get; }
    bool BlockRaycastsOriginalValue { get; }
    bool InteractableOriginalValue { get; }
    bool AllowHideUsingEscape { get; }
    bool ShouldShowWorld { get; }

    /// <summary>Whether it waits for its turn instead of opening over another queued screen.</summary>
    bool UseQueue { get; }
    bool DestroyAfterHide { get; }
    bool InstantiateOnGameStart { get; }
    bool PlayOpenScreenSoundAutomatically { get; }
    HUDElements HUDElements { get; }

    /// <summary>Set before a close that the HUD is to skip; the HUD clears it.</summary>
    bool IgnoreHUDUpdate { get; set; }

    /// <summary>The seconds of game time that it was open for, when it last closed.</summary>
    float OpenScreenTime { get; }

    /// <summary>True while the closing is under way. Clicks and further calls of <see cref="Hide"/> are ignored then.</summary>
    bool IsClosing { get; }

    void Init();

    /// <summary>The second half of opening, which the manager calls when a queued screen's turn has come.</summary>
    void ContinueShow();

    void Refresh();

    void Hide();

    /// <summary>Closes it for the player, and with it what has just been said there.</summary>
    void Leave();

    /// <summary>True from the moment it appears until its closing has finished.</summary>
    bool IsShown();

    void UpdateSortingOrder(int order);

    void SetHudElements(HUDElements elements);
}

/// <summary>Marks a screen that comes and goes with the pointer.</summary>
public interface IPointerTip
{
    /// <summary>Whether a click has asked for it. The back key then takes it back alone, and else means what lies under it.</summary>
    bool IsAskedFor => false;
}

/// <summary>Marks a screen that answers the back key in lessons, too, which keep the player from leaving the others.</summary>
public interface IFreeToLeave;

/// <summary>Marks a screen that stops the game as it is: whatever lies under it goes on afterwards.</summary>
public interface IInterlude;
