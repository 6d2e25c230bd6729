using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>Keeps what the player has selected while a round is prepared, and announces each change.</summary>
internal sealed class UnitSelectionManager(SignalBus signalBus) : IInitializable
{
    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    public SelectedUnitIdentifier CurrentSelected { get; private set; } = new();
    public BattleUnitData? CurrentSelectedUnitData => CurrentSelected.Data;

    /// <summary>The key of what is selected.</summary>
    public string? CurrentSelectedUnit => CurrentSelectedUnitData?.Key;

    /// <summary>Whether a hero is selected, on the board or not.</summary>
    public bool IsAllySelected => CurrentSelectedUnitData is PlayerBattleUnitData;

    /// <summary>Makes taps on units do nothing.</summary>
    public bool IsUnitSelectionBlocked { get; set; }

    private bool IsPreparing => m_stageManager.RoundState is PreparationState;

    public void Initialize()
    {
        signalBus.Subscribe<OnTapOnGridSignal>(OnTapOnGridNode);
        signalBus.Subscribe<OnTapOnBackgroundSignal>(OnTapOnBackground);
        signalBus.Subscribe<OnTapOnUnitSignal>(OnTapOnUnit);
        signalBus.Subscribe<OnRoundStateStartedSignal>(OnRoundStateStarted);
        signalBus.Subscribe<OnSellUnitSignal>(DeselectCharacter);
        signalBus.Subscribe<OnUnitDraggedSignal>(OnUnitDragged);
    }

    public void SelectCharacter(BattleUnit? unit) => SelectCharacter(new SelectedUnitIdentifier(unit));

    public void SelectCharacter(PlayerBattleUnitData data) =>
        SelectCharacter(new SelectedUnitIdentifier(data, m_unitManager));

    public void SelectCharacter(SelectedUnitIdentifier selected)
    {
        var previous = CurrentSelected;
        CurrentSelected = selected;
        if (previous.Equals(selected))
        {
            Log.Info($"Selection Didn't Change {selected}, previous: {previous}");
            return;
        }
        Log.Info($"Selection Change {selected}, previous: {previous}");
        signalBus.Fire(new OnSelectedUnitChangeSignal(selected));
    }

    public void DeselectCharacter() => SelectCharacter(new SelectedUnitIdentifier());

    private void DeselectIf(bool condition)
    {
        if (condition)
            DeselectCharacter();
    }

    // A selected card stays selected, so that the shop can place its hero there.
    private void OnTapOnGridNode(OnTapOnGridSignal signal) =>
        DeselectIf(signal.BattleGridNode.IsEmpty && CurrentSelected.BattleUnit is not null);

    private void OnTapOnBackground() => DeselectIf(IsPreparing);

    private void OnRoundStateStarted(OnRoundStateStartedSignal signal) =>
        DeselectIf(signal.CurrentState is not PreparationState);

    private void OnUnitDragged(OnUnitDraggedSignal signal) => DeselectIf(!CurrentSelected.Equals(signal.Unit));

    private void OnTapOnUnit(OnTapOnUnitSignal signal)
    {
        if (IsPreparing && !IsUnitSelectionBlocked)
            SelectCharacter(CurrentSelected.BattleUnit == signal.BattleUnit ? null : signal.BattleUnit);
    }
}
