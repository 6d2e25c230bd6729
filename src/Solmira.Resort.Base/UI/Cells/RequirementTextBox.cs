using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.UI.Cells;

/// <summary>States the player level or resort level that something needs, and explains it when tapped.</summary>
internal sealed class RequirementTextBox : Component
{
    internal required Button m_button;
    internal required Label m_text;
    internal required Node m_levelIcon;
    internal required Label m_playerLevelText;
    internal required ResortLevelBadge m_resortLevelBadge;

    /// <summary>The padlock before the text, for which the shop's cards have no room.</summary>
    internal required Node m_dotObject;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private int m_requiredLevel;

    public static Node Template() =>
        Kit.Tappable(
                out var button,
                Kit.Pill(
                        Kit.Icon("lock", 48).Out(out var dot),
                        Kit.Text(Theme.Small, out var text),
                        LevelSign.Template(out var level, 70).Out(out var sign),
                        ResortLevelBadge.Template(out var badge, 76)
                    )
                    .Padded(new Edges(22, 0, 4, 0))
            )
            .Named("RequirementBox")
            .With(
                new RequirementTextBox
                {
                    m_button = button,
                    m_text = text,
                    m_levelIcon = sign,
                    m_playerLevelText = level,
                    m_resortLevelBadge = badge,
                    m_dotObject = dot,
                }
            );

    public void Construct(string text, int requiredLevel, bool isLevelRequirement, bool isResortLevelRequirement)
    {
        (m_text.Text, m_playerLevelText.Text, m_requiredLevel) = (text, $"{requiredLevel}", requiredLevel);
        m_levelIcon.SetActive(isLevelRequirement);
        m_resortLevelBadge.Node.SetActive(isResortLevelRequirement);
        if (isResortLevelRequirement)
            m_resortLevelBadge.SetRequiredBadgeData(requiredLevel);
        m_button.Interactable &= isLevelRequirement || isResortLevelRequirement;
    }

    /// <summary>The key of what stands before the level, or before the rank's badge.</summary>
    public static string WordFor(bool isResortLevel) => isResortLevel ? "word.requires_rank" : "word.requires";

    public void ConstructForShopScreen(int requiredLevel, bool isLevelRequirement, bool isResortLevelRequirement)
    {
        var wasInteractable = m_button.Interactable;
        Construct(
            m_i18N.Get(WordFor(isResortLevelRequirement)),
            requiredLevel,
            isLevelRequirement,
            isResortLevelRequirement
        );
        m_button.Interactable = wasInteractable;
        m_assetService.ChangeFontByPreset(m_text, FontStyleType.Gray);
        m_dotObject.SetActive(false);
    }

    public void OnButtonClicked()
    {
        if (m_levelIcon.IsActive)
            m_announcer.Refuse("floating_text.player_level_requirement", m_requiredLevel);
        else if (m_resortLevelBadge.Node.IsActive)
        {
            var rank = m_resortLevelBadge.BadgeName();
            m_announcer.Refuse($"floating_text.resort_level_requirement{(rank is "" ? "_default" : "")}", rank);
        }
    }

    protected override void OnCreate() => m_button.Clicked += OnButtonClicked;
}
