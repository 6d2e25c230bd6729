using Newtonsoft.Json;

namespace Solmira.Resort.Quests.Goals;

/// <summary>One countable objective. Data names its class under "$type", and each class says what "p1" and "p2" mean.</summary>
[StoredAs("GoalBase")]
internal abstract class GoalBase
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [JsonProperty("quantity")]
    public int Quantity { get; protected set; }

    [JsonProperty("p1", NullValueHandling = NullValueHandling.Ignore)]
    public string Key { get; private set; } = "";

    [JsonProperty("p2", NullValueHandling = NullValueHandling.Ignore)]
    public string Key2 { get; private set; } = "";

    /// <summary>Only the goals of a daily task pay by themselves.</summary>
    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    /// <summary>Its progress is saved under this.</summary>
    public string GoalKey => $"{Type}_{Key}_{Key2}";
    public int P1AsInt => Parse("p1", Key);
    public int P2AsInt => Parse("p2", Key2);

    public int DoneQuantity { get; protected set; }
    public bool IsCompleted => DoneQuantity >= Quantity;
    public float Progress => IsCompleted ? 1 : Math.Max(0, DoneQuantity / (float)Quantity);

    public abstract GoalType Type { get; }
    public virtual string? Name => null;
    public abstract string Description { get; }

    /// <summary>Known once tracking has started, like <see cref="ParentQuest"/>.</summary>
    public Sprite? IconGoal { get; protected set; }

    /// <summary>Its icon in small, where a whole building could not be made out.</summary>
    public virtual Sprite? Sign => IconGoal;
    public QuestBase ParentQuest { get; protected set; } = null!;

    protected I18N Texts => m_i18N;

    /// <summary>Without a bus the goal can be shown, but counts nothing.</summary>
    public abstract void StartTrack(SignalBus? signalBus, QuestBase parentQuest);

    public abstract void StopTrack();

    public abstract void TryComplete();

    /// <summary>Like <see cref="ForceComplete"/>, it tells nobody.</summary>
    public void SetProgress(int doneQuantity) => DoneQuantity = doneQuantity;

    public void ForceComplete() => DoneQuantity = Quantity;

    public void SetGoalProperties(int quantity, string? p1, string? p2) =>
        (Quantity, Key, Key2) = (quantity, p1 ?? "", p2 ?? "");

    /// <summary>Why it could not run, such as "names no building"; null for a sound one. Asked when its table loads.</summary>
    public virtual string? FindFault() => null;

    protected string LocalizeName(params ReadOnlySpan<object?> parameters) =>
        Texts.Get($"quest_goal.{Type}.name", parameters);

    protected string LocalizeDescription(params ReadOnlySpan<object?> parameters) =>
        Texts.Get($"quest_goal.{Type}.description", parameters);

    private int Parse(string parameter, string text)
    {
        if (!int.TryParse(text, out var value))
            Log.Warning($"Failed to parse {parameter} as int for: {Type} {parameter}: {text}");
        return value;
    }
}
