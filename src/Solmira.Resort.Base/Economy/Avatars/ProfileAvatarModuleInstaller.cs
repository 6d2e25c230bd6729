using Solmira.Resort.Loading;

namespace Solmira.Resort.Economy.Avatars;

internal sealed class ProfileAvatarModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<ProfileAvatarManager>();
        container.Bind<ProfileAvatarPersistence>();
        AssetCatalogue.Current.MapArt(AssetService.ROOT + "ui/screens/changeavatar/sprites[{0}]", "resort/avatars/{0}");
    }
}

internal static class AvatarAssets
{
    extension(AssetService assets)
    {
        /// <summary>A key without a picture gets the default avatar's.</summary>
        public Sprite? GetAvatarSprite(string avatar) =>
            assets.GetSprite(
                PathOf(assets.HasAsset(PathOf(avatar)) ? avatar : ProfileAvatarPersistence.DEFAULT_AVATAR_KEY)
            );
    }

    private static string PathOf(string avatar) => $"UI/Screens/ChangeAvatar/Sprites[{avatar}]";
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class ProfileAvatarLoadingOperation(ProfileAvatarManager avatarManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load profile avatar file";
    public override string FailDescription => "There was an error getting profile avatar file." + TRY_AGAIN;

    protected override void LoadTables() => avatarManager.Init(Table<ProfileAvatarData>("profileavatar"));
}
