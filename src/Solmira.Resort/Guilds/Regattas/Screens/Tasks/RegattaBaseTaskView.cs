using Corvane.Models.Entities;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Guilds.Regattas.Screens.Tasks;

/// <summary>A task of the board, with its row and a goal to show. Both are null if this game lacks the row.</summary>
internal sealed record BoardTask(RegattaTask Task, RegattaTasksData? Data, GoalBase? Goal)
{
    public bool IsOwn => Task.PlayerId == LocalPlayer.Id;
}

/// <summary>A card on the board, pinned a little askew.</summary>
internal abstract class RegattaBaseTaskView : Component
{
    private const float MAX_ROTATION = 3;

    [Inject]
    protected readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly Container m_container = null!;

    private Node m_paper = null!;
    private Button m_clickButton = null!;
    private Node m_selectedObj = null!;
    private Node m_noDataContainer = null!;
    private Node m_points = null!;
    private Image m_goalIcon = null!;
    private Label m_amountText = null!;
    private Label m_scoreText = null!;

    public BoardTask Content { get; private set; } = null!;

    protected RegattaTasksTabContainer Board => m_regattaManager.RegattaScreen.RegattaTasksTabContainer;

    public virtual void Setup(RegattaTask task)
    {
        var data = m_regattaManager.GetRegattaTasksDataByID(task.GameDataTaskId);
        Content = new(task, data, data?.CreateGoal(m_container, task.GoalAmount));
        m_goalIcon.Sprite = Content.Goal?.IconGoal;
        m_amountText.Text = $"x{task.GoalAmount:N0}";
        m_scoreText.Text = $"{task.Score:N0}";
        m_goalIcon.Node.SetActive(data is not null);
        m_points.SetActive(data is not null);
        m_noDataContainer.SetActive(data is null);
    }

    public void SetSelected(bool isSelected) => m_selectedObj.SetActive(isSelected);

    protected override void OnCreate()
    {
        m_paper.LocalRotation = Rng.Range(-MAX_ROTATION, MAX_ROTATION);
        m_clickButton.Clicked += () => Board.SetTaskSelected(this);
    }

    /// <summary>Builds the card round what only its kind shows.</summary>
    protected Node Card(string paper, params ReadOnlySpan<Node> more)
    {
        m_paper = Kit.Stack([
            RegattaArt.Picture("card-chosen").Pinned(Anchor.Center).Hidden().Out(out m_selectedObj),
            RegattaArt.Picture(paper),
            Kit.Icon(out m_goalIcon, 108)
                .Add(Kit.Caption(out m_amountText).Pinned(Anchor.BottomRight, -6, 10))
                .Pinned(Anchor.Top, 0, -84),
            Kit.Icon("question", 96).Pinned(Anchor.Center).Out(out m_noDataContainer),
            RegattaArt.Points(out m_scoreText, Theme.Heading).Pinned(Anchor.Bottom, 0, 48).Out(out m_points),
            .. more,
        ]);
        return Kit.Tappable(out m_clickButton, Kit.Stack(m_paper)).Named("Card").With(this);
    }
}
