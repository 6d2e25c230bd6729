using Solmira.Engine.Drawing;

namespace Solmira.Engine.UI;

/// <summary>The pictures of a button in each of its states.</summary>
public sealed record ButtonSprites(Sprite Normal, Sprite Hovered, Sprite Pressed, Sprite Disabled);

/// <summary>Swaps the picture on a control's node with its state, and sinks the content of its layout when pressed.</summary>
public sealed class ButtonFace(ButtonSprites sprites, float depth) : ControlMotion
{
    private float m_sunk;

    public ButtonSprites Sprites
    {
        get;
        set
        {
            field = value;
            ShowSprite();
        }
    } = sprites;

    /// <summary>Shows the disabled picture whatever the state, for a button that the pointer is kept from.</summary>
    public bool LooksDisabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowSprite();
        }
    }

    protected override float Target => State == ControlState.Pressed ? depth : 0;

    protected override void Apply(float value)
    {
        var layout = Node.Get<Layout>();
        var step = value - m_sunk;
        m_sunk = value;
        layout.Padding = layout.Padding with { Top = layout.Padding.Top + step, Bottom = layout.Padding.Bottom - step };
    }

    protected override void ShowState()
    {
        ShowSprite();
        base.ShowState();
    }

    private void ShowSprite() =>
        Node.Get<Image>().Sprite = Node.Get<Control>().State switch
        {
            _ when LooksDisabled => Sprites.Disabled,
            ControlState.Hovered => Sprites.Hovered,
            ControlState.Pressed => Sprites.Pressed,
            ControlState.Disabled => Sprites.Disabled,
            _ => Sprites.Normal,
        };
}
