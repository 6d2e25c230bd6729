using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>
/// Opens, refreshes and closes the info box as the selection changes. With nothing selected, a tap on a cell tells what
/// lies there.
/// </summary>
internal sealed class UnitStatusInfoViewManager(SignalBus signalBus, ScreenManager screenManager)
    : IInitializable,
        IDismissible
{
    [Inject]
    private readonly UnitStatusInfoView m_infoView = null!;

    [Inject]
    private readonly UnitSelectionManager m_selection = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    private BattleGridNode? m_describedCell;

    public bool IsViewEnabled { get; private set; } = true;

    bool IDismissible.CanBeDismissed => m_infoView.Node.IsActive;

    public void Initialize()
    {
        signalBus.Subscribe<OnSelectedUnitChangeSignal>(OnUnitSelect);
        signalBus.Subscribe<OnMergeUnitSignal>(signal => m_infoView.Setup(signal.BattleUnitData));
        signalBus.Subscribe<OnTapOnGridSignal>(signal => OnTapOnCell(signal.BattleGridNode));
        signalBus.Subscribe<OnTapOnBackgroundSignal>(CloseDescription);
        signalBus.Subscribe<OnBuyUnitSignal>(CloseDescription);
        signalBus.Subscribe<OnRoundStateStartedSignal>(CloseDescription);
    }

    /// <summary>Enabling does not open the box by itself.</summary>
    public void SetInfoViewEnable(bool enabling)
    {
        IsViewEnabled = enabling;
        m_infoView.Node.SetActive(enabling && m_infoView.Node.IsActiveSelf);
    }

    void IDismissible.Dismiss()
    {
        m_selection.DeselectCharacter();
        CloseDescription();
    }

    private void OnUnitSelect(OnSelectedUnitChangeSignal signal)
    {
        m_describedCell = null;
        if (signal.SelectedUnit.Data is { } data)
            m_infoView.Setup(data);
        m_infoView.Node.SetActive(signal.IsSelect && IsViewEnabled);
        screenManager.NoteDismissible(this);
    }

    private void OnTapOnCell(BattleGridNode cell)
    {
        var isDescribed = cell == m_describedCell;
        CloseDescription();
        if (
            isDescribed
            || !IsViewEnabled
            || !cell.IsEmpty
            || !m_selection.CurrentSelected.Empty()
            || m_stageManager.RoundState is not PreparationState
            || cell.Modifier is not ModifierBase { DescriptionKey: { Length: > 0 } key }
        )
            return;
        m_describedCell = cell;
        m_infoView.SetupModifier(key);
        m_infoView.Node.SetActive(true);
        screenManager.NoteDismissible(this);
    }

    private void CloseDescription()
    {
        if (m_describedCell is null)
            return;
        m_describedCell = null;
        m_infoView.Node.SetActive(false);
    }
}
