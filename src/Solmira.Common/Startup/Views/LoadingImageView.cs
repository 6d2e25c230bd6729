namespace Solmira.Common.Startup.Views;

/// <summary>The heroes on the beach, by day or by night as the device's clock has it.</summary>
internal sealed class LoadingImageView : Component
{
    /// <summary>In a wide window the heroes must stand above the bar.</summary>
    private static readonly Vector2 s_focus = new(0.5f, 0.28f);

    private static readonly Color s_moonlight = Color.Hex(0xBDB4F2);

    internal required Image m_sky;
    internal required Image m_image;

    public static Node Template() =>
        Kit.Screen(Kit.Backdrop("brand/sky-day").Out(out Image sky), Kit.Backdrop("brand/loading").Out(out Image beach))
            .With(new LoadingImageView { m_sky = sky, m_image = beach });

    protected override void OnCreate()
    {
        m_image.Focus = s_focus;
        if (Time.DeviceLocalNow.Hour is < 6 or > 17)
            (m_sky.Sprite, m_image.Color) = (Art.Get("brand/sky-night"), s_moonlight);
    }
}
