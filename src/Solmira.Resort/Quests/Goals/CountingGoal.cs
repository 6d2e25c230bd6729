namespace Solmira.Resort.Quests.Goals;

/// <summary>A goal that says only what a signal is worth to it, and what stands in its texts.</summary>
internal abstract class CountingGoal<TSignal>(GoalType type) : Goal<TSignal>
    where TSignal : class
{
    [Inject]
    protected readonly AssetService m_assetService = null!;

    public sealed override GoalType Type => type;
    public sealed override string? Name => Texts.Has($"quest_goal.{Type}.name") ? LocalizeName(TextParameters) : null;

    /// <summary>A kind whose sentence differs for a single one has a second text.</summary>
    public override string Description =>
        Quantity == 1 && Texts.Has(SingularKey)
            ? Texts.Get(SingularKey, TextParameters)
            : LocalizeDescription(TextParameters);

    protected abstract Sprite? Icon { get; }
    protected virtual object?[] TextParameters => [Quantity];

    private string SingularKey => $"quest_goal.{Type}.description_one";

    protected virtual bool Accepts(TSignal signal) => true;

    /// <summary>By how much an accepted signal moves the progress.</summary>
    protected virtual int AmountOf(TSignal signal) => 1;

    protected override void OnStartTrack() => IconGoal = Icon;

    protected override void OnSignalReceived(TSignal signal)
    {
        if (Accepts(signal))
            Count(AmountOf(signal));
    }
}
