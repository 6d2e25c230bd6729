using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>Opens, refreshes and closes the info box as the selection changes.</summary>
internal sealed class UnitStatusInfoViewManager(SignalBus signalBus) : IInitializable
{
    [Inject]
    private readonly UnitStatusInfoView m_infoView = null!;

    public bool IsViewEnabled { get; private set; } = true;

    public void Initialize()
    {
        signalBus.Subscribe<OnSelectedUnitChangeSignal>(OnUnitSelect);
        signalBus.Subscribe<OnMergeUnitSignal>(signal => m_infoView.Setup(signal.BattleUnitData));
    }

    /// <summary>Enabling does not open the box by itself.</summary>
    public void SetInfoViewEnable(bool enabling)
    {
        IsViewEnabled = enabling;
        m_infoView.Node.SetActive(enabling && m_infoView.Node.IsActiveSelf);
    }

    private void OnUnitSelect(OnSelectedUnitChangeSignal signal)
    {
        if (signal.SelectedUnit.Data is { } data)
            m_infoView.Setup(data);
        m_infoView.Node.SetActive(signal.IsSelect && IsViewEnabled);
    }
}
