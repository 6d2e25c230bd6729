using Solmira.Game.UI.Motion;

namespace Solmira.Game.UI.Feedback;

internal sealed partial class FloatingText
{
    private const float WIDEST = 1300;

    public static Node Template()
    {
        EasyTweenPositionComponent move = new() { IsPlayOnAwake = false, Data = { Base = { Ease = Ease.OutQuad } } };
        EasyTweenScaleComponent pop = new()
        {
            IsPlayOnAwake = false,
            Data = { EndScale = Vector2.One, Base = { SetStartValue = true, Ease = Ease.OutBack } },
        };
        EasyTweenFadeComponent fade = new()
        {
            IsPlayOnAwake = false,
            Data = { StartAlpha = 1, Base = { SetStartValue = true, Ease = Ease.InQuad } },
        };
        return Kit.Row(Kit.Icon(out var icon), Kit.Text(Theme.Title, out var text).Wrapped().AtMost(WIDEST))
            .Gap(4)
            .Out(out LinearLayout row)
            .With(
                move,
                pop,
                fade,
                new FloatingText
                {
                    m_text = text,
                    m_itemIcon = icon,
                    m_layoutGroup = row,
                    m_positionAnimation = move,
                    m_scaleAnimation = pop,
                    m_fadeAnimation = fade,
                }
            );
    }
}
