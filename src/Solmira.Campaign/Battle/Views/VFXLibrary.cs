namespace Solmira.Campaign.Battle.Views;

/// <summary>Every effect view of the battle, by its key.</summary>
internal static class VFXLibrary
{
    public static IReadOnlyDictionary<string, VFXRecipe> Recipes { get; } =
        new Dictionary<string, VFXRecipe>([
            // Every key without a view gets this one, so it must show nothing.
            new(VFXAssets.DEFAULT_KEY, new VFXRecipe()),
            .. HitViews.All(),
            .. StatusViews.All(),
            .. UnitViews.All(),
            .. FallViews.All(),
            .. SkillViews.All(),
            .. SpellViews.All(),
        ]);

    public static void Register()
    {
        foreach (var (key, recipe) in Recipes)
            VFXAssets.Register(key, () => recipe.Template(key));
    }
}
