using Solmira.Common.Core.Audio;
using Solmira.Common.Hud;
using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Placing;

namespace Solmira.Common.Story.Conversations;

/// <summary>The player has finished a line; <paramref name="Index"/> is that of the next one.</summary>
internal sealed record OnNextDialogSignal(
    float Duration,
    int AmountOfTextChars,
    string Localization,
    string Key,
    int Index,
    int TotalDialogs
);

/// <summary>What small boxes leave free at the design's top edge, in a scene that binds it.</summary>
internal sealed record MinidialogMargin(float Height);

/// <summary>Plays one conversation line by line, each as a full dialog or as a small box over the running game.</summary>
internal sealed partial class DialogScreen : UIScreen<DialogScreenController>, IOpensOverDrag
{
    private static readonly Vector2 s_defaultMinidialogPosition = new(0, 300);
    private readonly AudioEvent m_continueEvent = new("play_dialog_continue");

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject(Optional = true)]
    private readonly MinidialogMargin? m_topMargin = null;

    internal required Node m_dialogScreenContainer;
    internal required Node m_overlayContainer;
    internal required Node m_minidialogScreenContainer;
    internal required StaysClear m_minidialogPlace;
    internal required Node m_dialogBoxContainer;
    internal required DialogScreenAvatar m_firstActorAvatar;
    internal required DialogScreenAvatar m_secondActorAvatar;
    internal required MinidialogScreenAvatar m_minidialogAvatar;
    internal required Button m_nextButton;
    internal required Button m_fullNextButton;
    internal required Button m_minidialogFullNextButton;
    internal required Button m_okButton;
    internal required Button m_overlay;
    internal required Label m_text;
    internal required Label m_minidialogText;
    internal required Label m_talkingActorNameText;
    internal required AnimatedButton m_animatedButtonContainer;
    internal required HUDElements m_hudElementsForMiniDialog;

    private HUDElements m_defaultHudElements;
    private DialogScreenController? m_playing;

    /// <summary>Of the conversations that another has taken the place of: whoever began one waits for its end.</summary>
    private Action? m_callbacksOfReplaced;

    private int m_currentDialogIndex;
    private float m_timeSpent;

    public DialogMessage? CurrentDialog { get; private set; }

    /// <summary>Under a lesson's hint, which came by itself, the key means the room behind that.</summary>
    public override bool TakeBackKey()
    {
        if (!Controller.CanHideWithClick)
            return CurrentDialog?.DialogType == DialogType.MiniDialog
                && m_screenManager.GetPreviousShownScreen(this)?.TakeBackKey() == true;
        Hide();
        return true;
    }

    protected override void OnInit()
    {
        foreach (var button in (Button[])[m_nextButton, m_fullNextButton, m_minidialogFullNextButton, m_okButton])
            button.Clicked += Next;
        m_overlay.Clicked += m_animatedButtonContainer.PlayAnimationOnce;
        m_defaultHudElements = HUDElements;
    }

    protected override void OnBeforeShow() => OnRefresh();

    protected override void OnRefresh()
    {
        if (m_playing != Controller)
            Begin();

        m_animatedButtonContainer.StopAnimation();
        CurrentDialog = Controller.DialoguesMessage.ElementAtOrDefault(m_currentDialogIndex);
        if (CurrentDialog is { } line)
        {
            ShowLine(line);
            return;
        }
        m_floatingTexts.Create(new FloatingText.Data(m_i18N.Get("screen.shopping.cannot_built")));
        Log.Error($"DIALOG NOT FOUND, DIALOG INDEX: {m_currentDialogIndex}");
        Hide();
    }

    // A screen that found no line before it was open could not hide then.
    protected override void OnUpdate()
    {
        m_timeSpent += Time.Delta;
        if (CurrentDialog is null || (Controller.CanHideWithClick && Pointer.WentUp))
            Hide();
        else if (CurrentDialog.DialogType == DialogType.BlockingMiniDialog)
            PointOutWhatGoesOn();
    }

    /// <summary>All else on the screen is greyed out, and a small button is easily overlooked.</summary>
    private void PointOutWhatGoesOn()
    {
        if (Pointer.WentDown && Pointer.Over?.IsWithin(m_okButton.Node) != true)
            m_okButton.Node.Hop();
    }

    protected override void OnBeforeHide()
    {
        m_firstActorAvatar.ActorDialogView?.FadeOutSkeleton();
        m_secondActorAvatar.ActorDialogView?.FadeOutSkeleton();
    }

    protected override void OnAfterHide()
    {
        m_playing = null;
        m_firstActorAvatar.Node.SetActive(false);
        m_secondActorAvatar.Node.SetActive(false);
        var callbacks = m_callbacksOfReplaced + Controller.Callback;
        m_callbacksOfReplaced = Controller.Callback = null;
        callbacks?.Invoke();
    }

    private void Begin()
    {
        m_callbacksOfReplaced += m_playing?.Callback;
        (m_playing, m_currentDialogIndex) = (Controller, 0);
        Node.AppearAnew();
    }

    private void Next()
    {
        var total = Controller.DialoguesMessage.Count;
        m_signalBus.Fire(
            new OnNextDialogSignal(
                m_timeSpent,
                CurrentDialog?.Message.Length ?? 0,
                I18N.CurrentLocalization,
                Controller.Key,
                ++m_currentDialogIndex,
                total
            )
        );
        if (m_currentDialogIndex >= total)
        {
            Hide();
            return;
        }
        Refresh();
        m_audioManager.PostEvent(m_continueEvent);
    }

    private void ShowLine(DialogMessage line)
    {
        var type = line.DialogType;
        var isMini = type is DialogType.MiniDialog or DialogType.BlockingMiniDialog;
        m_timeSpent = 0;
        m_text.Text = m_minidialogText.Text = line.Message;
        HUDElements = isMini ? m_hudElementsForMiniDialog & ElementsBelow() : m_defaultHudElements;
        Canvas.SortingLayer = isMini ? SortingLayers.TOOLTIP : SortingLayers.SCREENS;
        ShouldShowWorld = isMini;
        m_overlayContainer.SetActive(!isMini);
        m_dialogScreenContainer.SetActive(!isMini);
        m_minidialogScreenContainer.SetActive(isMini);
        if (isMini)
            ShowMiniDialog(line, isBlocking: type == DialogType.BlockingMiniDialog);
        else
            ShowFullDialog(line);
    }

    /// <summary>What a hint may keep in sight.</summary>
    private HUDElements ElementsBelow()
    {
        var top = m_screenManager.GetLastScreen();
        return (top == this ? m_screenManager.GetPreviousShownScreen(this) : top)?.HUDElements ?? HUDElements.None;
    }

    private void ShowFullDialog(DialogMessage line)
    {
        m_floatingTexts.ClearNotices();
        SetAvatar(m_firstActorAvatar, line.FirstActorKey, line, characterIndex: 1);
        SetAvatar(m_secondActorAvatar, line.SecondActorKey, line, characterIndex: 2);
        m_talkingActorNameText.Text = m_i18N.Get($"unit.{line.SpeakerKey}.name");

        // The texts are mirrored twice, so the box turns to the speaker and they stay readable.
        var facing = new Vector2(line.ActorIndex == 1 ? 1 : -1, 1);
        m_dialogBoxContainer.LocalScale = m_text.Node.LocalScale = m_talkingActorNameText.Node.LocalScale = facing;
    }

    private static void SetAvatar(DialogScreenAvatar avatar, string key, DialogMessage line, int characterIndex)
    {
        var isPresent = !string.IsNullOrEmpty(key);
        if (isPresent)
        {
            var expression = key == line.FirstActorKey ? line.FirstActorExpressionKey : line.SecondActorExpressionKey;
            avatar.SetAvatar(
                key,
                isSpeaking: characterIndex == line.ActorIndex,
                string.IsNullOrEmpty(expression) ? ActorDialogView.DEFAULT_EXPRESSION : expression
            );
        }
        avatar.Node.SetActive(isPresent);
    }

    private void ShowMiniDialog(DialogMessage line, bool isBlocking)
    {
        var height = Controller.Anchoring switch
        {
            AnchorPoint.Top => 1,
            AnchorPoint.Bottom => 0,
            _ => 0.5f,
        };
        var (box, position) = (m_minidialogScreenContainer, Controller.MinidialogPostion);
        box.AnchorMin = box.AnchorMax = new Vector2(0.5f, height);
        position = position == Vector2.Zero ? s_defaultMinidialogPosition : position;
        if (Controller.Anchoring == AnchorPoint.Top && m_topMargin is { Height: var margin })
            position.Y -= margin + (box.Parent!.Size.Y - Canvas.DesignSize.Y) / 2;
        m_minidialogPlace.PlaceAt(position, Controller.IsFixed);
        m_minidialogAvatar.SetAvatar(line.FirstActorKey);

        // The click that hides it may be meant for what it covers.
        box.GetOrAdd<CanvasGroup>().BlocksPointer = !Controller.CanHideWithClick;
        m_okButton.Node.SetActive(isBlocking);
    }
}
