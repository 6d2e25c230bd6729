namespace Solmira.Resort.Buildings;

/// <summary>The model keys of buildings that belong to a feature.</summary>
internal static class FeatureBuildings
{
    public const string CARGO_SHIP_KEY = "cargo_ship_1";
    public const string TRADING_POST_KEY = "trading_post";
    public const string SHED_KEY = "shed";
    public const string WAREHOUSE_KEY = "warehouse";
    public const string STORAGE_KEY = "storage_placebo";
    public const string RECEPTION_KEY = "resort_reception";
}
