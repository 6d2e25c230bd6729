using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Levels;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>Asks a player who has come some way whether they would like to say what they think of the game.</summary>
internal sealed class HUDGameFeedback : HUDWidget
{
    private const string OPEN_GAME_FEEDBACK_KEY = "open_game_feedback";

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly GameOptions m_options = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_genericScreenFactory = null!;

    public required Button Button { get; init; }

    private int MinLevel => m_settings.Get("", "min_level_appear_game_feedback", 5);

    public static Node Template(out HUDGameFeedback widget) =>
        Kit.Stack(Kit.IconButton(ButtonStyle.Magic, "resort/icons/survey", out var button, 88))
            .Padded(new Edges(Right: 8, Bottom: 4))
            .AsWidget("Feedback", widget = new HUDGameFeedback { Button = button });

    /// <summary>A refusal holds until the settings name another level.</summary>
    public bool CanEnable() =>
        MinLevel >= 0
        && m_playerManager.CurrentLevel >= MinLevel
        && FennickPlayerPrefs.GetInt(OPEN_GAME_FEEDBACK_KEY, -1) != MinLevel;

    public override void Visible()
    {
        if (IsWired && CanEnable())
            base.Visible();
    }

    public void OnClick()
    {
        if (m_screenManager.IsShown<GenericScreen>())
            return;
        var question = new GenericScreenData(
            OnConfirm,
            OnCancelCallback: () => { },
            "screen.generic.game_feedback.title",
            "screen.generic.game_feedback.description",
            "button.yes",
            "button.no",
            CloseByOverlay: false,
            OnDontShowAgainCallback: OnDontShowAgain,
            DontShowAgainText: "button.dont_show_again"
        );
        m_screenManager.GetScreen<GenericScreen>().Show(m_genericScreenFactory.Create(question));
    }

    public void OnConfirm()
    {
        Browser.OpenPage(m_settings.Get("", "game_feedback_url", ""), m_options);
        Node.SetActive(false);
    }

    public void OnDontShowAgain()
    {
        FennickPlayerPrefs.Set(OPEN_GAME_FEEDBACK_KEY, MinLevel);
        Node.SetActive(false);
    }

    protected override void OnCreate() => Invisible();

    // Once inactive it stays away for the rest of the scene, whoever asks it to show.
    protected override void Wire()
    {
        Button.Clicked += OnClick;
        Node.SetActive(CanEnable());
        Visible();
    }
}
