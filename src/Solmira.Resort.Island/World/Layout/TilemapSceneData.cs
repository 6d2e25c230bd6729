using Solmira.Resort.World.Design;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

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
