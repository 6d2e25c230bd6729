using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Buildings.Actors.Visits;

internal sealed partial class CharacterBalloon
{
    private const float HEAD_HEIGHT = 1.08f;

    public static Node Template()
    {
        var fadeOut = new EasyTweenFadeComponent { IsPlayOnAwake = false, Data = { Base = { Duration = 0.3f } } };
        var words = Kit.Column(
                Kit.Stack(Kit.Text(Theme.Subheading with { Size = 22 }, out var text))
                    .On("resort/thoughts/words")
                    .Padded(20, 10),
                Kit.Picture("resort/thoughts/puffs")
            )
            .Gap(0)
            .With(new CanvasGroup(), fadeOut);
        var picture = Kit.Stack(
            Kit.Picture("resort/thoughts/balloon"),
            Kit.Icon(out var icon, 46).Pinned(Anchor.Top, 0, -38),
            Kit.Picture("resort/thoughts/blocked").Pinned(Anchor.Top, 0, -38).Out(out var blocked)
        );
        var balloon = Balloon.Holding(out var canvas, Kit.Stack(words, picture).Out(out var thought), givesWay: true);
        balloon.LocalPosition = new Vector2(0, HEAD_HEIGHT);

        // Over every roof, but under the balloons that ask for a tap.
        canvas.SortingLayer = SortingLayers.TILEMAP_EDITOR;
        return new Node(nameof(CharacterBalloon))
            .With(
                new CharacterBalloon
                {
                    m_balloon = balloon,
                    m_thought = thought,
                    m_icon = icon,
                    m_iconCloud = picture,
                    m_text = text,
                    m_textCloud = words.Get<CanvasGroup>(),
                    m_canvas = canvas,
                    m_blockedSymbol = blocked,
                    m_textFadeOutTween = fadeOut,
                }
            )
            .Add(balloon);
    }
}
