/*
 * Initialises the settings source in one of two ways: a SettingsDatasource is given the cached
 * tables, while any other source loads by itself and is waited for.
 */
namespace Solmira.Common.Startup.Steps;

/// <summary>Readies the source of the settings.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class SettingsLoadingOperation(ISettingsDatasource datasource, ICacheManager cache) : LoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => "Loading settings...";
    public override string FailTitle => "Failed to load settings";
    public override string FailDescription => "There was an error loading settings." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        if (datasource is SettingsDatasource)
            datasource.Init(cache.GetData<Dictionary<string, Dictionary<string, string>>>(CacheName(args)).Obj);
        else
            yield return Wait.For(datasource.Init());
        Succeed();
    }

    /// <summary>
    /// Both arguments must be set by then. With "content/{0}" and "main.json" the name is
    /// "content/settings/main", as a null extension cuts off the last one.
    /// </summary>
    private static string CacheName(LoadingArguments args) =>
        Path.ChangeExtension(
            $"{string.Format(args.GetString("cache_folder"), "settings")}/{args.GetString("settings_cache")}",
            null
        );
}
