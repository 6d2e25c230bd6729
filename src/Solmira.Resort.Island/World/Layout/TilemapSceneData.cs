using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

/// <summary>One designed tilemap.</summary>
internal sealed record TilemapInfo(
    string TilemapName,
    Int2 Size,
    Int2 Origin,
    IReadOnlyList<TilemapTileInfo> TileElements
);

/// <summary>One designed cell.</summary>
/// <param name="Guid">The instance id, on the buildings tilemap.</param>
internal sealed record TilemapTileInfo(Int2 Cell, TileBase TileBase, Guid Guid = default)
{
    public Color TileColor { get; init; } = Color.White;
    public Matrix3x2 TransformMatrix { get; init; } = Matrix3x2.Identity;

    public bool IsFlipped() => TransformMatrix.M11 < 0;

    /// <summary>Sets the one cell, without links or an instance id.</summary>
    public void ApplyTo(Tilemap tilemap)
    {
        tilemap.SetTransformMatrix(Cell, TransformMatrix);
        tilemap.SetTile(Cell, TileBase);
        tilemap.SetColor(Cell, TileColor);
    }
}

/// <summary>The map as it was designed, before any player changed it.</summary>
internal sealed partial class TilemapSceneData(IReadOnlyList<TilemapInfo> tilemapsInfo)
{
    private const string BUILDING_TILEMAP_NAME = nameof(TilemapEnum.Buildings);

    public IReadOnlyList<TilemapInfo> TilemapsInfo { get; private set; } = tilemapsInfo;

    /// <summary>Empty until the scene has been restored.</summary>
    public BuildingLayout DesignedBuildingsOrganized { get; set; } = [];

    public TilemapInfo? GetBuildingTilemapInfo()
    {
        var info = TilemapsInfo.FirstOrDefault(info => info.TilemapName == BUILDING_TILEMAP_NAME);
        if (info is null)
            Log.Error($"TilemapInfoNotFound for {BUILDING_TILEMAP_NAME}");
        return info;
    }

    public TilemapTileInfo? GetDesignedBuildingAt(Int2 origin) =>
        GetBuildingTilemapInfo()?.TileElements.FirstOrDefault(element => element.Cell == origin);

    public List<BuildingsEntry.BuildingInfo> GetDesignedBuildings(string modelKey) =>
        DesignedBuildingsOrganized.GetValueOrDefault(modelKey)?.Buildings ?? [];

    public List<BuildingsEntry.BuildingInfo> GetDesignedBuildingsInsideSaveBoundsByModelKey(
        string modelKey,
        IsoTilemapUtility isoTilemapUtility
    ) => GetDesignedBuildings(modelKey).FindAll(info => isoTilemapUtility.IsInsideSaveBounds(info.CellPosition));

    public List<BuildingsEntry.BuildingInfo> GetDesignedBuildingsOutsideSaveBoundsByModelKey(
        string modelKey,
        IsoTilemapUtility isoTilemapUtility
    ) => GetDesignedBuildings(modelKey).FindAll(info => !isoTilemapUtility.IsInsideSaveBounds(info.CellPosition));

    public int GetDesignedBuildingAmountInsideSaveBounds(string modelKey, IsoTilemapUtility isoTilemapUtility) =>
        GetDesignedBuildingsInsideSaveBoundsByModelKey(modelKey, isoTilemapUtility).Count;
}
