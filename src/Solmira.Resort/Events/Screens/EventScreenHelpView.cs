using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens;

/// <summary>The poster with a tab's rules.</summary>
internal sealed class EventScreenHelpView : Component
{
    public const float WIDTH = 480;

    internal required Label m_helpTitle;
    internal required CellList<EventScreenHelpInfoElement> m_eventScreenHelpInfoElements;
    internal required Image m_myImage;
    internal required Node? m_helpButton;

    /// <param name="view">The component, for the tab to fill.</param>
    /// <param name="helpButton">Shown while the poster is scrolled out of sight.</param>
    public static Node Template(out EventScreenHelpView view, Node? helpButton = null)
    {
        var lines = new CellList<EventScreenHelpInfoElement>(EventScreenHelpInfoElement.Template);
        var poster = Kit.Column(
                Kit.Heading(out var title).AtMost(WIDTH - 130),
                Kit.Divider(),
                Kit.Column().Gap(Theme.SMALL_GAP).Stretched().With(lines),
                Kit.Icon("resort/icons/ribbon", 64).Pinned(Anchor.TopLeft, 10, -10)
            )
            .On("kit/paper")
            .Padded(new Edges(0, 26, 0, 30))
            .Gap(12)
            .Justified(Align.Start)
            .Sized(WIDTH - 50, 400);
        view = new EventScreenHelpView
        {
            m_helpTitle = title,
            m_eventScreenHelpInfoElements = lines,
            m_myImage = poster.Get<Image>(),
            m_helpButton = helpButton,
        };
        return Kit.Stack(poster.Anchored(Anchor.Top, 0, 50)).Named("Rules").Wide(WIDTH).Stretched().With(view);
    }

    /// <param name="title">The poster's heading.</param>
    /// <param name="text">Each line after its first gets a bullet.</param>
    public void SetInfoText(string title, string text)
    {
        m_helpTitle.Text = title;
        m_eventScreenHelpInfoElements.Show(
            text.Split('\n').Index(),
            (view, line) => view.SetText(line.Item, line.Index)
        );
    }

    public void ShowAndHideHelpButton(bool isShown) => m_helpButton?.SetActive(isShown);

    protected override void OnUpdate() => ShowAndHideHelpButton(!m_myImage.IsVisible);
}

/// <summary>One line of a tab's rules.</summary>
internal sealed class EventScreenHelpInfoElement : Component
{
    internal required Label m_text;
    internal required Node m_symbolObj;

    public static Node Template() =>
        Kit.Column(
                Kit.Text(Theme.Body with { Size = 26 }, out var text).LeftAligned().Stretched(),
                Kit.Icon("resort/icons/ribbon", 32).Anchored(Anchor.TopLeft, 30, 2).Out(out var bullet)
            )
            .Stretched()
            .With(new EventScreenHelpInfoElement { m_text = text, m_symbolObj = bullet });

    public void SetText(string text, int index)
    {
        m_symbolObj.SetActive(index > 0);
        Node.Padded(new Edges(Left: index > 0 ? 70 : 30, Right: 24));
        m_text.Text = text;
    }

    public void SetVisibility(bool isShown) => Node.SetActive(isShown);
}
