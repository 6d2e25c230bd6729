using Solmira.Common.Tutorial;

namespace Solmira.Common.Hud;

/// <summary>A part of the HUD that screens show and hide.</summary>
internal interface IHUD
{
    Node TargetTransform { get; }
    CanvasGroup CanvasGroup { get; }
    bool IsVisible { get; }

    void Visible();

    void Invisible();
}

/// <summary>A HUD widget stays active while it is hidden, but leaves its container's layout so that the gap closes.</summary>
internal abstract class HUDBase : Component, IHUD
{
    /// <summary>The widget stays hidden until one of these tutorials has been completed. Empty for no gate.</summary>
    internal string[] m_tutorialsChecker = [];

    [Inject(Optional = true)]
    private readonly TutorialPersistence? m_tutorialPersistence = null;

    private bool m_isTutorialCompleted;
    private bool? m_isPlacedByHand;

    public Node TargetTransform => Node;
    public CanvasGroup CanvasGroup => field ??= Node.Get<CanvasGroup>();
    public bool IsVisible => CanvasGroup.Alpha == 1;

    public virtual void Visible()
    {
        if (m_tutorialsChecker is [] || CheckTutorialCompleted())
            SetShown(true);
        else
            Invisible();
    }

    public virtual void Invisible() => SetShown(false);

    /// <summary>Once true it stays so, even if the tutorial is reset.</summary>
    public bool CheckTutorialCompleted() =>
        m_isTutorialCompleted =
            m_isTutorialCompleted
            || (m_tutorialPersistence is { } tutorials && m_tutorialsChecker.Any(tutorials.IsTutorialCompleted));

    private void SetShown(bool isShown)
    {
        (CanvasGroup.Alpha, CanvasGroup.Interactable, CanvasGroup.BlocksPointer) = (isShown ? 1 : 0, isShown, isShown);
        var layoutItem = Node.Get<LayoutItem>();
        m_isPlacedByHand ??= layoutItem.IgnoreLayout;
        layoutItem.IgnoreLayout = m_isPlacedByHand.Value || !isShown;
    }
}
