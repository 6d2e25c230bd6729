using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

/// <summary>Shows over locked land while it can be reached and paid for, and opens its screen.</summary>
internal sealed class UnlockNeighborhoodWorldButton : Component, IPointerClickReceiver
{
    private const float PRESS_SECONDS = 0.2f;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private INeighborhoodModel m_model = null!;
    private bool m_isReachable;

    public static Node Template(out UnlockNeighborhoodWorldButton button) =>
        Kit.Stack(
                Kit.SmallButton(ButtonStyle.Primary, "screen.unlock_neighborhood.button", out _)
                    .Named(nameof(UnlockNeighborhoodWorldButton))
                    .With(new DefaultClickHandler())
            )
            .With(button = new UnlockNeighborhoodWorldButton());

    public void Initialize(int neighborhoodID)
    {
        m_model = m_neighborhoodManager.GetNeighborhoodModelById(neighborhoodID)!;
        Listen<OnNeighborhoodUnlockedSignal>(Refresh);
        Listen<OnStorageUpdateItemSignal>(Refresh);
        Listen<OnStorageAddItemSignal>(Refresh);
        Listen<OnPlayerLevelUpSignal>(Refresh);
        Listen<OnResortLevelUpSignal>(Refresh);
        Refresh();
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        if (!m_isReachable)
        {
            var name = m_neighborhoodService.GetNameInSentence(m_model.Id);
            m_floatingTexts.Refuse(new FloatingText.Data(m_i18N.Get("floating_text.neighborhood_unreachable", name)));
            return;
        }
        Node.PunchScale(0.15f, PRESS_SECONDS);
        StopAllRoutines();
        StartRoutine(Coroutiner.DoWaitForSeconds(OpenScreen, PRESS_SECONDS));
    }

    private void OpenScreen() =>
        m_screenManager.GetScreen<NeighborhoodScreen>().Show(new NeighborhoodScreenController(m_model));

    private void Refresh()
    {
        m_isReachable = m_neighborhoodManager.IsNeighborhoodReachable(m_model.Id);
        Node.SetActive(
            m_isReachable
                && !m_neighborhoodManager.IsUnlocked(m_model.Id)
                && m_requirementService.CanConsumeCollection(m_model.Requirements)
        );
    }
}

internal static class NeighborhoodAssets
{
    private const string BUTTON = "UI/Screens/Neighborhood/Prefabs/UnlockNeighborhoodButton.prefab";

    public static void Register(AssetCatalogue catalogue) =>
        catalogue.AddTemplate(AssetService.ROOT + BUTTON, () => UnlockNeighborhoodWorldButton.Template(out _));

    extension(AssetService assets)
    {
        /// <summary>The button alone, without the sign that it hangs on. Nothing calls this yet.</summary>
        public Func<Node>? GetUnlockNeighborhoodButtonPrefab() => assets.GetTemplate(BUTTON);
    }
}
