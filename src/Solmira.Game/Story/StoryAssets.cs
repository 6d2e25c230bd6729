namespace Solmira.Game.Story;

/// <summary>Where the story's templates lie.</summary>
internal static class StoryAssets
{
    extension(AssetService assets)
    {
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
