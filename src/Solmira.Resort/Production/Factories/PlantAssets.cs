namespace Solmira.Resort.Production.Factories;

internal static class PlantAssets
{
    extension(AssetService assets)
    {
        /// <summary>A growing plant; the first strain's for one that has none of its own. Nothing calls this yet.</summary>
        public Func<Node>? GetPlantSpine(int strainId) =>
            assets.GetTemplate(PathOf(strainId)) ?? assets.GetTemplate(PathOf(1));
    }

    private static string PathOf(int strain) => $"plants/plant_{strain}/prefabs/plant_{strain}.prefab";
}
