namespace Solmira.Common.Debugging;

/// <summary>A label for whatever a lesson's author wants to watch. It is hidden until code shows it.</summary>
internal sealed class TutorialDebug : Component
{
    internal required Label m_text;

    public static Node Template() =>
        Kit.Canvas(
                SortingLayers.FEEDBACK,
                0,
                Kit.Text(Theme.Small, out var text).Wrapped().LeftAligned().Anchored(Anchor.Left, Theme.MARGIN)
            )
            .Named(nameof(TutorialDebug))
            .With(new TutorialDebug { m_text = text })
            .Hidden();

    public void SetDebugText(string text) => m_text.Text = text;

    public void SetState(bool state) => Node.SetActive(state);
}
