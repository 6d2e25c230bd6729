using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Editing.Objects;

// The green of a long press, the outline of a lifted building, and the grey of an unpaid one.
internal sealed partial class MovableObject
{
    public const string MOVING_MATERIAL = "MOVING_MATERIAL";
    public const string SPRITE_GRAY_SHADER = "SPRITE_GRAY_SHADER";
    private const string OUTLINE_COLOR_KEY = "_OutlineColor";

    private static readonly Color s_transparentColor = new(1, 1, 1, 0.5f);
    private static readonly Color s_greenOutlineColor = new(0.81f, 1, 0.09f, 1);
    private static readonly Color s_redOutlineColor = new(1, 0.15f, 0.1f, 1);

    [Inject(MOVING_MATERIAL)]
    private readonly Look m_movingMaterial = null!;

    /// <summary>It serves rigs too.</summary>
    [Inject(SPRITE_GRAY_SHADER)]
    private readonly Look m_spriteGrayShader = null!;

    private Dictionary<Visual, Look?> m_defaultMaterials = [];
    private Rect m_spriteBounds;

    public Color RendererColor
    {
        get => Color.White;
        set => SetMaterialColor(value);
    }

    private IEnumerable<Visual> Pictures =>
        BuildingView.Renderers.Where(static part => part is SpriteRenderer or Skeleton);

    public void InitializeRenderers()
    {
        UpdateCacheVariables();
        SaveDefaultShadersAndMaterials();
    }

    public void UpdateCacheVariables() => m_spriteBounds = Pictures.FirstOrDefault()?.LocalBounds ?? default;

    /// <summary>A picture that is known keeps the look that it was first seen with: it may be tinted by now.</summary>
    public void SaveDefaultShadersAndMaterials() =>
        m_defaultMaterials = Pictures.ToDictionary(
            part => part,
            part => m_defaultMaterials.GetValueOrDefault(part, part.Look)
        );

    public void ResetShadersAndMaterials()
    {
        foreach (var (picture, look) in m_defaultMaterials)
            (picture.Look, picture.Color) = (look, Color.White.WithAlpha(picture.Alpha));
    }

    public void SetMaterialColor(Color color, Look? shader = null)
    {
        foreach (var picture in Pictures)
        {
            picture.Look = shader ?? picture.Look;

            // A grey look reads the picture's own colour, as a switch.
            var isSwitch = picture.Look is { ColorCode: not ColorCode.None };
            picture.Color = (isSwitch ? color : Color.White).WithAlpha(picture.Alpha);
            if (!isSwitch)
                picture.OwnLook.Tint = color;
        }
    }

    public void SetOutlineColor(Color objectColor, Color objectOutline)
    {
        SetMaterialColor(objectColor, m_movingMaterial);
        foreach (var picture in Pictures)
            picture.OwnLook.SetColor(OUTLINE_COLOR_KEY, objectOutline);
    }

    public void SetBuildingLockedColor() => SetMaterialColor(Color.Black, m_spriteGrayShader);

    public void ChangeLayerName(bool changeToDefault)
    {
        foreach (var part in BuildingView.Renderers)
            part.SortingLayer = changeToDefault ? SortingLayers.TILEMAP_DYNAMIC : SortingLayers.TILEMAP_EDITOR;
    }
}
