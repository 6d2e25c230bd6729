/*
 * Supplies the two steps that LanguageLoadingOperation leaves open. Its Load calls TryRead for the
 * chosen language and, if that finds nothing, for the default one, then passes the table to Use.
 */
namespace Solmira.Common.Startup.Content;

/// <summary>Hands the texts of the player's language, or else the English ones, to <see cref="I18N"/>.</summary>
[LoadingGroup(GroupNames.LOADING, GroupNames.GAME, GroupNames.FRIEND_LOAD)]
public sealed class LoadI18NLoadingOperation(ICacheManager cache)
    : LanguageLoadingOperation<string>("LoadLocalizationLoadingOperation")
{
    public override string DisplayMessage => "Reading Localization...";
    public override string FailTitle => "Failed to load Localization";
    public override string FailDescription => "There was an error loading Localization." + TRY_AGAIN;

    protected override bool TryRead(string language, ref Dictionary<string, string> table) =>
        cache.TryGetLatestLocalizationData(language, ref table);

    /// <summary>
    /// Makes the same call as BuiltInTexts, this time with the downloaded table.
    /// </summary>
    protected override void Use(Dictionary<string, string> table) => Texts.Set(new Dictionary<string, string>(), table);
}
