using static Solmira.Common.Core.Content.CacheManagerExtensions;

namespace Solmira.Common.Startup.Content;

/// <summary>Hands the texts of the player's language, or else the English ones, to <see cref="I18N"/>.</summary>
[LoadingGroup(GroupNames.LOADING, GroupNames.GAME, GroupNames.FRIEND_LOAD)]
public sealed class LoadI18NLoadingOperation(ICacheManager cache) : LoadingOperation
{
    public override string DisplayMessage => "Reading Localization...";
    public override string FailTitle => "Failed to load Localization";
    public override string FailDescription => "There was an error loading Localization." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        yield return Wait.Frame;
        Dictionary<string, string> table = [];
        if (
            cache.TryGetLatestLocalizationData(DeviceLanguage.Chosen.ToString(), ref table)
            || cache.TryGetLatestLocalizationData(DEFAULT_LANGUAGE, ref table)
        )
        {
            Texts.Set(new Dictionary<string, string>(), table);
            Succeed();
        }
        else
            FailMessage =
                $"[LoadLocalizationLoadingOperation]: Couldn't find localization for language '{DEFAULT_LANGUAGE}'!";
    }
}
