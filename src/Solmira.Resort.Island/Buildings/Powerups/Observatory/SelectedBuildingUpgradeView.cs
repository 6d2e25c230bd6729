using Solmira.Common.UI.Tooltips;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>A flask on the desk: one type of power-up to choose, with the level that its next step waits for.</summary>
internal sealed class SelectedBuildingUpgradeView : BuildingUpgradeView
{
    internal required Image m_flask;
    internal required Node m_upgradeIconContainer;
    internal required Label m_upgradeLevel;
    internal required Button m_selectUpgradeButton;
    internal required Node m_selectedOverlay;
    internal required Node m_unselected;
    internal required TooltipGenericShower m_tooltip;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private BuildingUpgradeController m_selectedBuildingUpgradeContainer = null!;
    private PowerupType m_currentType;

    public static new Node Template()
    {
        const string ART = PowerupAssets.FOLDER;
        var uncorked = Kit.Stack(
            Kit.Icon(ART + "glow", 250).Pinned(Anchor.Center, 0, -18).Spinning(14),
            Kit.Picture(ART + "fizz").Pinned(Anchor.Top, 0, 14).Drifting(0, 8, 0.7f)
        );
        var gate = Kit.Row(
                Kit.Icon("lock", 50),
                Kit.Stack(Kit.Icon(ART + "level-blue", 62), Kit.Text(Theme.Small, out var level))
            )
            .Named("Gate")
            .Gap(-10);
        var flask = Kit.Stack(
            uncorked.Fill(),
            Kit.Picture(ART + "cork").Pinned(Anchor.Top, 0, -4).Out(out var cork),
            Kit.Picture(out var glass).Sized(150, 176),
            Kit.Icon(out var icon, 66).Pinned(Anchor.Center, 0, -34),
            gate.Pinned(Anchor.Top, 0, -48)
        );
        var tag = Kit.Stack(Kit.Caption(out var value)).On("kit/tag").Sized(124, 48);
        var tooltip = new TooltipGenericShower { ShowsOnHover = true, PointsAtEdge = true };
        return Kit.Tappable(out var button, Kit.Column(flask, tag).Gap(0))
            .Entering(1)
            .With(
                tooltip,
                new SelectedBuildingUpgradeView
                {
                    m_upgradeIcon = icon,
                    m_currentUpgradeValueText = value,
                    m_flask = glass,
                    m_upgradeIconContainer = gate,
                    m_upgradeLevel = level,
                    m_selectUpgradeButton = button,
                    m_selectedOverlay = uncorked,
                    m_unselected = cork,
                    m_tooltip = tooltip,
                }
            );
    }

    /// <param name="closedGate">The overall level that the next step needs, if that has not been reached.</param>
    public void SetupSelectedBuildUpgrade(
        PowerupType type,
        string text,
        int? closedGate,
        BuildingUpgradeController panel
    )
    {
        (m_currentType, m_selectedBuildingUpgradeContainer) = (type, panel);
        Node.Named($"{type}");
        Setup(type.Icon, text);
        m_flask.Sprite = type.Flask;
        m_upgradeIconContainer.SetActive(closedGate is not null);
        m_upgradeLevel.Text = $"{closedGate}";
        if (closedGate is { } cog)
            m_tooltip.SetInfo(
                m_i18N.Get("screen.technology_center.gate.title", cog),
                m_i18N.Get("screen.technology_center.gate.description")
            );
        else
            m_tooltip.ClearTooltip();
    }

    public void SelectUpgrade(PowerupType type)
    {
        m_selectedOverlay.SetActive(type == m_currentType);
        m_unselected.SetActive(type != m_currentType);
    }

    protected override void OnCreate() => m_selectUpgradeButton.Clicked += OnSelectUpgrade;

    private void OnSelectUpgrade()
    {
        m_signalBus.Fire(new OnSelectedBuildingUpgradeViewClickedSignal());
        m_selectedBuildingUpgradeContainer.OnSelectPowerup(m_currentType);
    }
}
