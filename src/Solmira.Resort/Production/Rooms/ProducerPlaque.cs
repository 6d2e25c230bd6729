using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production.Rooms;

/// <summary>A producer's portrait on the wall, with its power-up badge and the button that upgrades it.</summary>
internal sealed class ProducerPlaque : Component
{
    internal required Image m_factoryIcon;
    internal required BuildingLevelView m_buildingLevelView;
    internal required Button m_upgradeButton;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private IBuilding m_building = null!;

    /// <summary>The builders have moved in, so the screen should close.</summary>
    public event Action? UpgradeStarted;

    /// <summary>About 440 x 150.</summary>
    public static Node Template(out ProducerPlaque plaque) =>
        Kit.Row(
                Kit.Stack(
                    Kit.Picture(RoomArt.FOLDER + "portrait"),
                    Kit.Icon(out var icon, 100).Named("Portrait").Pinned(Anchor.Center, 0, -8),
                    BuildingLevelView.Template(out var badge, 68, isButton: true).Pinned(Anchor.BottomRight, -4, 20)
                ),
                Kit.Button(
                        ButtonStyle.Secondary,
                        out var upgrade,
                        Kit.Icon("upgrade", 46),
                        Kit.Caption("button.upgrade")
                    )
                    .Named("Upgrade")
                    .Padded(new Edges(22, 4, 28, 22))
            )
            .Named("Plaque")
            .Gap(38)
            .With(
                plaque = new ProducerPlaque
                {
                    m_factoryIcon = icon,
                    m_buildingLevelView = badge,
                    m_upgradeButton = upgrade,
                }
            );

    public void Show(IBuilding building, bool isMaxLevel)
    {
        m_building = building;
        m_buildingLevelView.SetupView(building.Model);
        m_factoryIcon.Sprite = m_assetService.GetBuildingSpriteByLevel(building.ModelKey, 1);
        m_upgradeButton.AllowIf(!isMaxLevel, "greyed.highest_level");
    }

    protected override void OnCreate() => m_upgradeButton.Clicked += UpgradeFactory;

    private void UpgradeFactory() =>
        m_screenManager
            .GetScreen<UpgradeBuildingScreen>()
            .Show(new(m_building, UpgradeStarted, startUpgradeAutomatically: true, isUpgradeMode: false));
}

/// <summary>The pictures that the producers' rooms share.</summary>
internal static class RoomArt
{
    public const string FOLDER = "resort/places/production/";
}
