/*
 * Shows one act, chosen by its key, as either a cinematic or a title card. OnBeforeShow announces
 * the act and instantiates its content, OnAfterShow starts that content, and OnAfterHide destroys
 * it and clears the fields. The content decides when to end and calls the static Close; if there
 * is no content, the screen hides itself.
 */
namespace Solmira.Common.Story.Acts;

/// <param name="NarrativeKey">The act's key.</param>
/// <param name="NarrativeType">"cinematic" or "act".</param>
internal sealed record OnNarrativeEventStartedSignal(string NarrativeKey, string NarrativeType);

internal sealed record ActScreenController(string ActKey) : IScreenController
{
    public sealed class Factory : TavishFactory<string, ActScreenController>;
}

/// <summary>Marks a turn of the story: with a cinematic if the act's key holds that word, and else with a title card.</summary>
internal sealed class ActScreen : UIScreen<ActScreenController>
{
    private const string CINEMATIC = "cinematic";

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Container m_instantiator = null!;

    private Node? m_content;
    private ActScreenGroup? m_actScreenGroup;
    private ActScreenCinematic? m_actScreenCinematic;
    private Camera? m_camera;

    public string ActKey => Controller.ActKey;

    // The scrim reaches past the safe area, and keeps the game from the pointer while there is no content.
    public static Node Template() =>
        Kit.Screen(Kit.Scrim().Tinted(Theme.Ink).Fill(-400))
            .Fading()
            .With(new ActScreen { AllowHideUsingEscape = false });

    public static bool IsCinematic(string actKey) => actKey.Contains(CINEMATIC, StringComparison.OrdinalIgnoreCase);

    /// <summary>How the content ends its own showing.</summary>
    public static void Close(ScreenManager? screenManager)
    {
        // The manager may be null, because a cinematic gets it by optional injection; that case
        // ends in the warning as well.
        if (screenManager?.IsShown<ActScreen>() == true)
            screenManager.GetScreen<ActScreen>().Hide();
        else
            Log.Warning("ActScreen it isn't shown");
    }

    public override bool TakeBackKey()
    {
        // On a title card the first press reveals the button and the next one closes the screen.
        // Without a card the press changes nothing, yet the method still returns true.
        m_actScreenGroup?.GoOn();
        return true;
    }

    protected override void OnBeforeShow()
    {
        var isCinematic = IsCinematic(ActKey);
        var template = isCinematic ? m_assetService.GetCinematic(ActKey) : m_assetService.GetActScreenGroup(ActKey);
        // Fired before the template is checked, so listeners hear of the act even if its content
        // is missing. The key "act_2" gives the type "act", and "intro_cinematic" gives
        // "cinematic".
        m_signalBus.Fire(new OnNarrativeEventStartedSignal(ActKey, isCinematic ? CINEMATIC : "act"));
        if (template is null)
        {
            // Returning here leaves the content fields null, which sends OnAfterShow to
            // WaitToHide.
            Log.Error($"There is no act screen group model for {ActKey}!");
            return;
        }

        m_content = m_instantiator.Instantiate(template(), Node);
        m_actScreenCinematic = isCinematic ? m_content.Find<ActScreenCinematic>() : null;
        // Looked for in cinematics too; if content holds both components, OnAfterShow starts the
        // card's timer and not the cinematic.
        m_actScreenGroup = m_content.Find<ActScreenGroup>();
        m_actScreenGroup?.SetScreenGroup(ActKey);
        if (m_actScreenCinematic is null && m_actScreenGroup is null)
            Log.Warning($"{(isCinematic ? nameof(ActScreenCinematic) : nameof(ActScreenGroup))} {ActKey} are null!");
    }

    protected override void OnAfterShow()
    {
        if (m_actScreenGroup is not null)
            m_actScreenGroup.StartTimerToShowButton();
        else if (m_actScreenCinematic is not null)
        {
            // The camera is kept in a field so that OnAfterHide turns the same one back on; for a
            // title card the field stays null.
            m_camera = Camera.Main;
            m_camera?.Node.SetActive(false);
            m_actScreenCinematic.StartCinematic();
        }
        else
            StartRoutine(WaitToHide());
    }

    protected override void OnAfterHide()
    {
        m_camera?.Node.SetActive(true);
        // The fields must be cleared along with the node: OnBeforeShow assigns none of them when a
        // template is missing, and OnAfterShow would then start destroyed content.
        m_content?.Destroy();
        (m_content, m_actScreenGroup, m_actScreenCinematic, m_camera) = (null, null, null, null);
    }

    /// <summary>
    /// Puts off hiding to the end of the frame, so that Hide does not run inside OnAfterShow.
    /// </summary>
    private IEnumerator<Wait> WaitToHide()
    {
        yield return Wait.EndOfFrame;
        Hide();
    }
}
