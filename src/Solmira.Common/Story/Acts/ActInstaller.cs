/*
 * Binds the act screen, its controller factory and the claimer of act rewards, and then registers
 * one title card template for each of three act keys, differing in their backdrops.
 */
namespace Solmira.Common.Story.Acts;

/// <summary>The act screen, its title cards, and the reward that opens it.</summary>
internal sealed class ActInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindScreen<ActScreen>(ActScreen.Template);
        container.Bind<ActScreenController.Factory>();
        container.BindClaimer<ActReward, ActRewardClaimer>();
        AddTitleCard(StoryAssets.DEFAULT_ACT_SCREEN_GROUP, "story/landing");
        AddTitleCard("act_2", "stages/stage_fp_06");
        AddTitleCard("act_3", "stages/stage_fp_09");
    }

    /// <summary>
    /// The lambda captures the backdrop and builds the card's nodes when the template is called,
    /// not at registration.
    /// </summary>
    private static void AddTitleCard(string key, string backdrop) =>
        AssetCatalogue.Current.AddTemplate(
            AssetService.ROOT + StoryAssets.ActScreenGroupPath(key),
            () => ActScreenGroup.Template(backdrop)
        );
}
