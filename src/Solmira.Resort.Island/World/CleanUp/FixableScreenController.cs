using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.World.CleanUp;

internal sealed class FixableScreenCotrollerFactory
    : TavishFactory<FixableScreenController.Data, FixableScreenController>;

/// <summary>Decides what the panel's button does: clear, offer what is missing, or nothing.</summary>
internal sealed class FixableScreenController(
    FixableScreenController.Data data,
    IRequirementService requirementService,
    IRewardService rewardService,
    BuyMissingItemScreenController.Factory missingItems,
    AudioManager audioManager
) : IScreenController
{
    private const string CLEAR_SOUND = "play_fix_cleanland";

    public Collider FixableCollider => data.FixableCollider;
    public SpriteRenderer FixableRenderer => data.View.SpriteRenderer;

    /// <summary>Only items stand in the way.</summary>
    public List<ItemRequirement> Requirements => [.. data.Model.Requirements.OfType<ItemRequirement>()];

    public bool CanFix => CanPay && rewardService.CanClaim(data.Model.Rewards);

    private bool CanPay => requirementService.CanConsumeCollection(Requirements, RequirementAnalyticsInfo.None);

    public void OnUpgradeButtonClicked()
    {
        if (CanFix)
            Fix();
        else if (!CanPay)
            missingItems.Offer(data.Model.Requirements, Fix, ActionType.FixableScreen);
    }

    public void Fix()
    {
        data.OnUpgradeClickedCallback();
        audioManager.PostEvent(CLEAR_SOUND, audioManager.Node);
    }

    internal sealed record Data(
        FixableModel Model,
        Action OnUpgradeClickedCallback,
        FixableView View,
        Collider FixableCollider
    );
}
