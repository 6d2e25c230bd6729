namespace Solmira.Common.Story.Conversations;

/// <summary>The conversations of a scene, and the screen that plays them.</summary>
internal sealed class DialogModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<DialogManager>();
        container.Bind<DialogScreenController.Factory>();
        container.Bind<ActorDialogView.Factory>();
        container.BindScreen<DialogScreen>(DialogScreen.Template);
        AssetCatalogue.Current.Map(AssetService.ROOT + "actors/{0}/prefabs/{0}_dialog.prefab", FindPortrait);
    }

    private static Func<Node>? FindPortrait(string key) =>
        CharacterAssets.FindRig(key) is { } rig ? () => ActorDialogView.Template(rig)
        : ArtAddresses.FindArt($"story/portraits/{key}") is { } picture ? () => ActorDialogView.Template(picture)
        : null;
}
