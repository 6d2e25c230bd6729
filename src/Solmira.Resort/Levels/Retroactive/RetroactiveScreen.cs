using Solmira.Resort.Economy.Features;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Levels.Retroactive;

internal sealed class RetroactiveScreenController(List<Reward> rewards) : IScreenController
{
    public List<Reward> Rewards => rewards;

    public sealed class Factory : TavishFactory<List<Reward>, RetroactiveScreenController>;
}

/// <summary>Lists rewards that have just been paid for progress made before they existed.</summary>
internal sealed class RetroactiveScreen : UIScreen<RetroactiveScreenController>
{
    internal required PostOffice m_office;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly IRetroactiveRewards m_retroactiveRewards = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public Button ConfirmButton => m_office.Ok;

    public static Node Template() =>
        PostOffice
            .Template(Kit.Title("screen.retroactive.title", ButtonStyle.Reward), out var office)
            .With(new RetroactiveScreen { m_office = office, ShouldShowWorld = true });

    protected override void OnInit() => ConfirmButton.Clicked += Hide;

    protected override void OnBeforeShow()
    {
        PopulateRewards();
        var quests = Controller.Rewards.Count(reward => reward is QuestReward);
        m_office.Description.Text =
            quests > 0
                ? m_i18N.Get("screen.retroactive.quest.description", quests)
                : m_i18N.Get("screen.retroactive.generic.description");
    }

    private void PopulateRewards()
    {
        m_office.Parcel.SetActive(Controller.Rewards.Count > 0);
        m_office.Rewards.Show(Controller.Rewards.Where(m_featureManager.IsWorthShowing), Fill);
        m_office.Scroll.ScrollToStart();
    }

    private void Fill(ItemRewardView cell, Reward reward)
    {
        if (reward is QuestReward quest && m_retroactiveRewards.Describe(quest) is var (giver, name, message))
            cell.Construct(quest, m_assetService.GetCharacterImage(giver), m_i18N.Get(name), m_i18N.Get(message));
        else
            cell.Construct(reward);
    }
}
