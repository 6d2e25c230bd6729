/*
 * Previews a locked building and the level that opens it. The controller's Factory is the way in:
 * its Show turns a building and a requirement into data, wraps it in a controller and shows the
 * screen. The screen derives texts, pictures and sounds from the building's model key, and picks
 * the sign for a player or a resort level. LockedBuildingAssets finds the pictures and falls back
 * to those of a default building.
 */
using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Upgrading;

/// <summary>One of the two levels is 0.</summary>
internal sealed record LockedBuildingScreenData(
    string LockedBuildingModelKey,
    int PlayerLevelRequirement,
    int ResortLevelRequirement
)
{
    /// <summary>
    /// Start and stop are separate audio events, built from the same key so that they belong
    /// together.
    /// </summary>
    public string FeatureSong => $"play_feature_preview_{LockedBuildingModelKey}";
    public string StopFeatureSong => $"stop_feature_preview_{LockedBuildingModelKey}";
}

internal sealed class LockedBuildingScreenController(LockedBuildingScreenData data) : IScreenController
{
    public string LockedBuildingModelKey => data.LockedBuildingModelKey;
    public int PlayerLevelRequirement => data.PlayerLevelRequirement;
    public int ResortLevelRequirement => data.ResortLevelRequirement;
    public string FeatureSong => data.FeatureSong;
    public string StopFeatureSong => data.StopFeatureSong;

    public sealed class Factory(ScreenManager screenManager)
        : TavishFactory<LockedBuildingScreenData, LockedBuildingScreenController>
    {
        /// <summary>Opens a building's preview, with the level that it waits for.</summary>
        public void Show(IBuilding building, Requirement level)
        {
            // The cast that does not fit gives null and so 0. A player level of 12 becomes 12 and
            // 0, a resort level of 3 becomes 0 and 3, and the screen tells the two kinds apart by
            // these numbers alone.
            var data = new LockedBuildingScreenData(
                building.ModelKey,
                (level as PlayerLevelRequirement)?.Level ?? 0,
                (level as ResortLevelRequirement)?.Level ?? 0
            );
            screenManager.GetScreen<LockedBuildingScreen>().Show(Create(data));
        }
    }
}

/// <summary>The billboard before a ruin: what it will be one day, and the level that it waits for.</summary>
internal sealed partial class LockedBuildingScreen : UIScreen<LockedBuildingScreenController>
{
    private const string TITLE_KEY_FORMAT = "feature_preview.{0}.title";
    private const string DESCRIPTION_KEY_FORMAT = "feature_preview.{0}.description";

    internal required Label m_title;
    internal required Label m_description;
    internal required Label m_opensAt;
    internal required Node m_playerLevelIcon;
    internal required Label m_playerLevelText;
    internal required ResortLevelBadge m_resortLevelBadge;
    internal required Label m_rankNameText;
    internal required Image m_background;
    internal required Image m_photo;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    protected override void OnBeforeShow()
    {
        var key = Controller.LockedBuildingModelKey;
        // Started before each showing and stopped in OnBeforeHide, so that the preview's sound
        // ends with it.
        PostIfKnown(Controller.FeatureSong);
        m_title.Text = m_i18N.Get(string.Format(TITLE_KEY_FORMAT, key));
        m_description.Text = m_i18N.Get(string.Format(DESCRIPTION_KEY_FORMAT, key));
        m_background.Sprite = m_assetService.GetLockedBuildingScreenResource(key);
        m_photo.Sprite = m_assetService.GetFeatureUIPhotoResource(key);

        // A player level of 0 means that the building waits for a resort level. Each node is
        // switched both ways, because the screen may last have shown the other kind.
        var needsPlayerLevel = Controller.PlayerLevelRequirement >= 1;
        m_opensAt.Text = m_i18N.Get(RequirementTextBox.WordFor(!needsPlayerLevel));
        m_playerLevelIcon.SetActive(needsPlayerLevel);
        m_resortLevelBadge.Node.SetActive(!needsPlayerLevel);
        m_rankNameText.Node.SetActive(!needsPlayerLevel);
        if (needsPlayerLevel)
            m_playerLevelText.Text = $"{Controller.PlayerLevelRequirement}";
        else
        {
            // The rank name is read from the badge, so the badge has to get its level first.
            m_resortLevelBadge.SetRequiredBadgeData(Controller.ResortLevelRequirement);
            m_rankNameText.Text = m_resortLevelBadge.BadgeName();
        }
    }

    protected override void OnBeforeHide() => PostIfKnown(Controller.StopFeatureSong);

    /// <summary>
    /// Not each building has a preview sound. One that the audio manager does not know is passed
    /// over silently.
    /// </summary>
    private void PostIfKnown(string sound)
    {
        if (m_audioManager.CheckIfEventExists(sound))
            m_audioManager.PostEvent(sound, m_audioManager.Node);
    }
}

/// <summary>
/// Ties the sprite paths of this screen to the art folders, and finds a building's sprites by its
/// model key.
/// </summary>
internal static class LockedBuildingAssets
{
    private const string BACKGROUND = "UI/Screens/LockedBuilding/Sprites[bg_locked_building_{0}]";
    private const string PHOTO = "UI/Screens/LockedBuilding/Sprites[photo_{0}]";
    /// <summary>
    /// Needs a background and a photo of its own, as nothing stands behind it.
    /// </summary>
    private const string FALLBACK = "resort_reception";

    /// <summary>
    /// Has to run before the sprites can be found under these paths. The {0} stands for the model
    /// key on both sides, so the photo of resort_reception comes from
    /// resort/buildings/resort_reception.
    /// </summary>
    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.MapArt(AssetService.ROOT + BACKGROUND, "resort/places/preview/{0}");
        catalogue.MapArt(AssetService.ROOT + PHOTO, "resort/buildings/{0}");
    }

    /// <summary>
    /// Lets the screen call these lookups as if they were methods of AssetService.
    /// </summary>
    extension(AssetService assets)
    {
        public Sprite? GetLockedBuildingScreenResource(string modelKey) => assets.OrFallback(BACKGROUND, modelKey);

        public Sprite? GetFeatureUIPhotoResource(string modelKey) => assets.OrFallback(PHOTO, modelKey);

        // Tries the building's own sprite first and the fallback's only when that is null. The
        // result is still null when both are missing.
        private Sprite? OrFallback(string path, string modelKey) =>
            assets.GetSprite(string.Format(path, modelKey)) ?? assets.GetSprite(string.Format(path, FALLBACK));
    }
}
