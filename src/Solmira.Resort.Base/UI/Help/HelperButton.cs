using Solmira.Common.Tutorial;

namespace Solmira.Resort.UI.Help;

/// <summary>Offers a screen's help, and opens it unasked the first time if the text says so.</summary>
internal sealed class HelperButton : Component
{
    internal required Button m_button;
    internal required HelperScreenType m_helperScreenType;

    [Inject]
    private readonly IHelperManager m_helperManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly Container m_container = null!;

    private Helper? m_helper;

    /// <summary>Stands beside the close button. Give it to <see cref="ResortKit.Place"/>.</summary>
    public static Node Template(HelperScreenType type) =>
        Kit.Stack(Kit.IconButton(ButtonStyle.Secondary, "question", out var button, 88).Named("HowTo"))
            .Named(nameof(HelperButton))
            .Pinned(Anchor.TopRight, -172, -66)
            .With(new HelperButton { m_button = button, m_helperScreenType = type });

    public void SetHelperScreenType(HelperScreenType type)
    {
        m_helperScreenType = type;
        if (IsActiveAndEnabled)
            SetUp();
    }

    protected override void OnCreate() => m_button.Clicked += OpenHelp;

    protected override void OnEnable() => SetUp();

    protected override void OnDisable() => StopAllRoutines();

    private void SetUp()
    {
        StopAllRoutines();
        m_helper = FindHelper();
        m_button.Node.SetActive(m_helper is { TriggerType: not Helper.POPUP_TRIGGER });
        if (m_helper is not null)
            StartRoutine(OpenByTrigger(m_helper));
    }

    private Helper? FindHelper()
    {
        if (m_helperManager.GetHelperScreenType(m_helperScreenType) is not { } handler)
            Log.Error($"[HelperButton][OnEnable] IHelperScreenBaseType {m_helperScreenType} is null");
        else if (handler.GetHelper() is { } helper)
            return helper;
        else
            Log.Warning("[HelperButton][OnEnable] Helper is null");
        return null;
    }

    private IEnumerator<Wait> OpenByTrigger(Helper helper)
    {
        if (m_screenManager.ScreenStackCount == 0)
            yield break;
        var bottom = m_screenManager.ScreensStack[0];
        do yield return Wait.Frame;
        while (!bottom.IsShown());
        if (m_helperManager.CanOpenByTrigger(helper) && !m_tutorialService.IsScreenLocked(LockShowScreenTypes.Helper))
            OpenHelp();
    }

    private void OpenHelp()
    {
        if (m_screenManager.GetScreen<HelperScreen>() is var screen && !screen.IsShown())
            screen.Show(m_container.Create<HelperScreenController>(m_helper));
    }
}
