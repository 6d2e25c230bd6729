using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing.Screen;

// The view of the bare ground, in which coloured cells stand for the other buildings.
internal sealed partial class DragObjectScreen
{
    private const string STREET_TILE_NAME = "street.tile";
    private const string PLOT_KEY = "plot";

    private static readonly AudioEvent s_enterViewModeSound = new("play_edit_view_on");
    private static readonly AudioEvent s_exitViewModeSound = new("play_edit_view_off");
    private static readonly Color s_plain = Color.Hex(0xF3EDE3);
    private static readonly Color s_mint = Color.Hex(0x71FFE7);

    internal required Node m_buildingsVisibleImage;
    internal required Node m_buildingsHiddenImage;

    [Inject(nameof(TilemapEnum.EditModeHiddenBuildingsTilemap))]
    private readonly Tilemap m_hiddenBuildingsTilemap = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IFixableCreator m_fixableCreator = null!;

    /// <summary>Outlasts a move, for the building that is picked up next.</summary>
    private bool m_hideAllBuildings;

    public static Color GetBuildingColor(BuildingType type) =>
        type switch
        {
            BuildingType.Default or BuildingType.Cargo_Ship => s_plain,
            BuildingType.Storage or BuildingType.Trading_Post => Color.Hex(0x9193F5),
            BuildingType.Factory => Color.Hex(0x7CD1FF),
            BuildingType.Decoration => Color.Hex(0xFFBC38),
            BuildingType.Workshop => s_mint,
            BuildingType.Housing => Color.Hex(0xFFE51D),
            BuildingType.Attraction => Color.Hex(0xFFA4EF),
            BuildingType.Storage_Placebo => Color.Hex(0x89B7EC),
            _ => Color.White,
        };

    public void SwitchBuildingsVisibility()
    {
        m_hideAllBuildings = !m_hideAllBuildings;
        SetBuildingsVisibility(!m_hideAllBuildings);
    }

    public void ResetBuildingsVisibility()
    {
        if (m_hideAllBuildings)
            SwitchBuildingsVisibility();
    }

    public void SetBuildingsVisibility(bool visible)
    {
        m_audioManager.PostEvent(visible ? s_exitViewModeSound : s_enterViewModeSound);
        SetUIVisibility(visible);
        SetAllBuildingsVisibilityState(visible);
    }

    public void SetUIVisibility(bool visible)
    {
        m_buildingsVisibleImage.SetActive(visible);
        m_buildingsHiddenImage.SetActive(!visible);
    }

    public void SetAllBuildingsVisibilityState(bool visible)
    {
        foreach (var view in m_buildingService.BuildingViews)
            view.SetVisibility(visible || StaysInView(view));
        foreach (var fixable in m_fixableCreator.SpawnedFixables)
            fixable.SetVisibility(visible);
        if (visible)
            m_hiddenBuildingsTilemap.ClearAllTiles();
        else
            CreateTilemapForHiddenBuildings();
    }

    public void CreateTilemapForHiddenBuildings()
    {
        m_hiddenBuildingsTilemap.ClearAllTiles();
        var blank = m_assetService.GetBlankTile();
        foreach (
            var building in m_buildingsTilemap
                .CellBounds.Where(m_buildingsTilemap.HasTile)
                .GroupBy(m_buildingsTilemap.OriginOf)
        )
        {
            if (GetColorForPosition(m_buildingsTilemap, building.Key) is not { } color)
                continue;
            foreach (var cell in building)
            {
                m_hiddenBuildingsTilemap.SetTile(cell, blank);
                m_hiddenBuildingsTilemap.SetColor(cell, color);
            }
        }
    }

    /// <returns>Null for what stays in view.</returns>
    public Color? GetColorForPosition(Tilemap tilemap, Int2 origin)
    {
        if (tilemap.GetTile(origin) is null or IsoLinkTile or IsoTile { Guid: STREET_TILE_NAME })
            return null;
        if (
            tilemap.GetInstantiatedObject(origin)?.FindInChildren<BuildingView>()
            is not { Building.Model: { } model } view
        )
            return s_plain;
        return StaysInView(view) ? null
            : model.Key.StartsWith(PLOT_KEY, StringComparison.Ordinal) ? s_mint
            : GetBuildingColor(model.Type);
    }

    private bool StaysInView(BuildingView view) =>
        !view.HideInGridMode || view.Node == m_worldManager.CurrentSelected?.Node;
}
