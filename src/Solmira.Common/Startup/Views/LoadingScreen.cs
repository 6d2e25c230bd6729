namespace Solmira.Common.Startup.Views;

/// <summary>Covers a scene until it has loaded, and then fades away.</summary>
internal sealed class LoadingScreen : Component
{
    private const float FADE_SECONDS = 0.25f;

    /// <summary>About where the start-up group leaves the bar, since several of its steps never report progress.</summary>
    private const float START_UP_SHARE = 0.7f;

    [Inject]
    private readonly ILoadingManager m_loadingManager = null!;

    internal required CanvasGroup m_group;
    internal required LoadingBar m_bar;

    /// <param name="useGameGroup">Off in the start-up scene. In the scenes after it, the bar goes on from where it was.</param>
    /// <param name="driver">Runs the scene's loading group.</param>
    public static Node Template(bool useGameGroup, out LoadingInitializer driver)
    {
        var picture = Picture(useGameGroup ? START_UP_SHARE : 0, out var bar, out var step);
        driver = new LoadingInitializer
        {
            m_slider = bar,
            m_text = step,
            m_useGameGroup = useGameGroup,
        };
        var group = new CanvasGroup();
        return Kit.Canvas(SortingLayers.SYSTEM, 0, picture, new Node(nameof(LoadingInitializer)).With(driver))
            .Named(nameof(LoadingScreen))
            .With(group, new LoadingScreen { m_group = group, m_bar = bar });
    }

    /// <summary>The same picture for a scene whose own steps uncover it.</summary>
    /// <param name="driver">On a node of its own, since it outlives the cover.</param>
    public static Node Cover(out LoadingInitializer driver, out CanvasGroup group)
    {
        var picture = Picture(0, out var bar, out var step);
        driver = new LoadingInitializer
        {
            m_slider = bar,
            m_text = step,
            m_useGameGroup = true,
        };
        new Node(nameof(LoadingInitializer)).With(driver);
        return Kit.Canvas(SortingLayers.SYSTEM, 0, picture)
            .Named(nameof(LoadingScreen))
            .With(group = new CanvasGroup());
    }

    protected override void OnCreate() => Listen<OnEndLoadingSignal>(OnEndLoading);

    private static Node Picture(float barStart, out LoadingBar bar, out Label step) =>
        Kit.Screen(
            LoadingImageView.Template(),
            Kit.Picture("brand/logo").Sized(880, 260).Anchored(Anchor.Top, 0, 56).With(new LoadingLogoAnimation()),
            Kit.Column(
                    LoadingBar.Template(barStart, out bar),
                    Kit.Row(
                            LoadingTextAnimator.Template(),
                            Kit.Spacer(),
                            Kit.Text(Theme.Caption, out step).Named("Step")
                        )
                        .Padded(20, 0)
                )
                .Gap(Theme.SMALL_GAP)
                .Wide(980)
                .Anchored(Anchor.Bottom, 0, 44)
        );

    private void OnEndLoading()
    {
        if (!m_loadingManager.IsLoaded)
            return;
        m_bar.Progress = 1;
        m_group.BlocksPointer = false;
        m_group.TweenAlpha(0, FADE_SECONDS).Unscaled().OnComplete(Node.Destroy);
    }
}
