using Solmira.Resort.Economy.Features;
using Solmira.Resort.Levels.Celebrations;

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
        m_office.Rewards.Show(Controller.Rewards.Where(m_featureManager.IsWorthShowing));
        m_office.Scroll.ScrollToStart();
    }
}
