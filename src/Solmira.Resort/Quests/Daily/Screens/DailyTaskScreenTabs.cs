/*
 * Defines the pages of the reception and the buttons that turn to them. A button reports its click
 * to the screen, whose SelectTab compares TabType values, dresses the buttons and switches the
 * matching page on and the others off. A page and its button must therefore carry the same type.
 */
namespace Solmira.Resort.Quests.Daily.Screens;

internal enum DailyTaskScreenTabType
{
    DAILY_TASK,
}

/// <summary>One page of the reception.</summary>
internal abstract class DailyTaskScreenTabContainer : Component
{
    public abstract DailyTaskScreenTabType TabType { get; }

    public void SetEnabled() => Node.SetActive(true);

    /// <summary>
    /// Switches the node itself off; the screen reads that state to decide on the empty notice.
    /// </summary>
    public void SetDisabled() => Node.SetActive(false);
}

/// <summary>Turns to a page. The row of these is shown only if there are several.</summary>
internal sealed class DailyTaskScreenTabButton : Component
{
    internal required Image m_backgroundImage;
    internal required Label m_text;

    public required Button Button { get; init; }
    public required DailyTaskScreenTabType TabType { get; init; }
    /// <summary>
    /// Set by the screen in OnInit. While it is null, a click does nothing.
    /// </summary>
    public DailyTaskScreen? DailyTaskScreen { get; set; }

    public static Node Template(DailyTaskScreenTabType type, string key) =>
        Kit.Tappable(
                out var button,
                Kit.Stack(Kit.Text(Theme.Caption, key, out var text))
                    .On("resort/cells/tab-on")
                    .Sized(300, 88)
                    .Out(out Image background)
            )
            .With(
                new DailyTaskScreenTabButton
                {
                    Button = button,
                    TabType = type,
                    m_backgroundImage = background,
                    m_text = text,
                }
            );

    public void SetSelected() => Dress("tab-on", Color.White);

    public void SetUnselected() => Dress("tab-off", Theme.Paper.Base);

    protected override void OnCreate() => Button.Clicked += () => DailyTaskScreen?.SelectTab(this);

    private void Dress(string art, Color color) =>
        (m_backgroundImage.Sprite, m_text.TextColor) = (Art.Get($"resort/cells/{art}"), color);
}
