namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>A hero's head, under a skull if the hero has fallen. It is hidden until it is set up.</summary>
internal sealed class FinishScreenCharacterView : Component
{
    internal required Node m_deadOverlay;

    public required Image CharacterImage { get; init; }

    public static Node Template() =>
        Kit.Avatar(out var portrait)
            .Add(
                Kit.Stack(Kit.Picture("kit/disc").Tinted(Theme.Ink.WithAlpha(0.6f)).Fill(), Kit.Icon("skull", 56))
                    .Fill()
                    .Out(out var overlay)
            )
            .Named("Character")
            .With(new FinishScreenCharacterView { CharacterImage = portrait, m_deadOverlay = overlay })
            .Hidden();

    public void Setup(bool isDead)
    {
        Node.SetActive(true);
        m_deadOverlay.SetActive(isDead);
    }
}
