using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>Stops the whole game while it is open, in a lesson too, and offers the way back to the map.</summary>
internal sealed class PauseMenuViewController : UIScreen<IScreenController>, IInterlude, IFreeToLeave
{
    private const string TIME_SCALER = nameof(PauseMenuViewController);

    [Inject]
    private readonly TimeScaleService m_timeScale = null!;

    [Inject]
    private readonly AutoChessProjectManager m_projectManager = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    internal required Label m_place;
    internal required Button m_resumeButton;
    internal required Button m_closeButton;
    internal required Button m_exitButton;

    public static Node Template()
    {
        var root = Kit.Screen(
                Kit.Scrim(),
                Kit.Dialog(
                        Kit.Title("battle.pause.title", ButtonStyle.Secondary),
                        Kit.Inset(
                            Kit.Row(
                                Kit.Icon("swords", 96),
                                Kit.Column(CurrentLevelTitleView.Template(), Kit.Body(out var place))
                                    .Gap(0)
                                    .Aligned(Align.Start)
                            )
                        ),
                        Kit.Button(
                                ButtonStyle.Primary,
                                out var resume,
                                Kit.Icon("play", 52),
                                Kit.Text(Theme.Number, "battle.pause.resume")
                            )
                            .Named("Resume")
                            .Stretched(),
                        Kit.Button(
                                ButtonStyle.Danger,
                                out var exit,
                                Kit.Icon("arrow-left", 52),
                                Kit.Text(Theme.Number, "battle.pause.exit")
                            )
                            .Named("Exit")
                            .Stretched(),
                        Kit.Text(Theme.Note, "battle.pause.exit_hint"),
                        Kit.CloseButton(out var close)
                    )
                    .Out(out var dialog)
            )
            .Popping(dialog)
            // In front of the damage numbers, which freeze where they are.
            .With(new Canvas { SortingLayer = SortingLayers.SYSTEM })
            .With(
                new PauseMenuViewController
                {
                    m_place = place,
                    m_resumeButton = resume,
                    m_closeButton = close,
                    m_exitButton = exit,
                    ShouldShowWorld = true,
                    IgnoreHUDUpdate = true,
                }
            );
        foreach (var part in root.Descendants().Prepend(root))
            part.Layer = NodeLayers.TUTORIAL_UI;
        return root;
    }

    public void TogglePause()
    {
        if (IsShown())
            Hide();
        else
            Show();
    }

    /// <summary>The fight stays frozen until its scene is gone, and its time scalers go with the scene.</summary>
    public void ExitGame() => m_projectManager.LoadBattleScene();

    protected override void OnInit()
    {
        m_resumeButton.Clicked += TogglePause;
        m_closeButton.Clicked += TogglePause;
        m_exitButton.Clicked += ExitGame;
    }

    protected override void OnBeforeShow()
    {
        m_place.Text = m_i18N.Get($"{m_stageManager.BattleInfo.StageLevel}.title");
        m_timeScale.SetTimeScaler(TIME_SCALER, 0);
    }

    protected override void OnAfterHide() => m_timeScale.RemoveTimeScaler(TIME_SCALER);
}
