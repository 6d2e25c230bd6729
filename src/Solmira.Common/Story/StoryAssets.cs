namespace Solmira.Common.Story;

/// <summary>Where the story's templates lie.</summary>
internal static class StoryAssets
{
    public const string DEFAULT_ACT_SCREEN_GROUP = "DefaultScreenGroup";

    public static string ActScreenGroupPath(string key) => $"UI/Screens/Act/Prefabs/{key}.prefab";

    public static string CinematicPath(string key) => $"UI/Screens/Act/Prefabs/Cinematics/{key}/Prefabs/{key}.prefab";

    extension(AssetService assets)
    {
        public Func<Node>? GetActScreenGroup(string screenGroupKey) =>
            assets.GetTemplate(ActScreenGroupPath(screenGroupKey))
            ?? assets.GetTemplate(ActScreenGroupPath(DEFAULT_ACT_SCREEN_GROUP));

        public Func<Node>? GetCinematic(string cinematicKey) => assets.GetTemplate(CinematicPath(cinematicKey));

        public Func<Node>? GetActorDialogAvatar(string actorDialogAvatarName)
        {
            var template = assets.GetTemplate(
                $"actors/{actorDialogAvatarName}/prefabs/{actorDialogAvatarName}_dialog.prefab"
            );
            if (template is null)
                Log.Error($"Dialog avatar with name {actorDialogAvatarName} not found!");
            return template;
        }
    }
}
