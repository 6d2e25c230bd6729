using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Production.Rooms;

/// <summary>A producer's portrait and stage on the wall, with the button that upgrades it and its power-up badge.</summary>
internal sealed class ProducerPlaque : Component
{
    internal required Image m_factoryIcon;
    internal required Label m_stage;
    internal required BuildingLevelView m_buildingLevelView;
    internal required Button m_upgradeButton;
    internal required Node m_upgradeIcon;
    internal required Label m_upgradeText;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private IBuilding m_building = null!;

    /// <summary>The builders have moved in, so the screen should close.</summary>
    public event Action? UpgradeStarted;

    /// <summary>About 440 x 150.</summary>
    public static Node Template(out ProducerPlaque plaque) =>
        Kit.Row(
                Kit.Stack(
                    Kit.Picture(RoomArt.FOLDER + "portrait"),
                    Kit.Icon(out var icon, 100).Named("Portrait").Pinned(Anchor.Center, 0, -8),
                    Kit.Tag(out var stage).Pinned(Anchor.Bottom, 0, 6)
                ),
                Kit.Column(
                        Kit.Button(
                                ButtonStyle.Secondary,
                                out var upgrade,
                                Kit.Icon("upgrade", 46).Out(out var arrow),
                                Kit.Caption(out var caption)
                            )
                            .Named("Upgrade")
                            .Padded(new Edges(22, 4, 28, 22)),
                        BuildingLevelView.Template(out var badge, 56, isButton: true)
                    )
                    .Gap(0)
            )
            .Named("Plaque")
            .Gap(24)
            .With(
                plaque = new ProducerPlaque
                {
                    m_factoryIcon = icon,
                    m_stage = stage,
                    m_buildingLevelView = badge,
                    m_upgradeButton = upgrade,
                    m_upgradeIcon = arrow,
                    m_upgradeText = caption,
                }
            );

    public void Show(IBuilding building, bool isMaxLevel)
    {
        var model = building.Model;
        m_building = building;
        m_buildingLevelView.SetupView(model);
        m_factoryIcon.Sprite = m_assetService.GetBuildingSpriteByLevel(model.Key, 1);
        m_stage.Text = m_i18N.Get("screen.factory.stage", model.ShownStage(building.Level));
        m_stage.Node.Parent!.SetActive(model.FindLastUpgradeLevel() > 1);
        // Green once everything for it is there.
        m_upgradeButton.Dress(building.CanUpgrade() ? ButtonStyle.Primary : ButtonStyle.Secondary);
        m_upgradeButton.AllowIf(!isMaxLevel, "greyed.highest_level");
        m_upgradeIcon.SetActive(!isMaxLevel);
        m_upgradeText.Text = m_i18N.Get(isMaxLevel ? "word.max" : "button.upgrade");
    }

    protected override void OnCreate() => m_upgradeButton.Clicked += UpgradeFactory;

    private void UpgradeFactory() =>
        m_screenManager
            .GetScreen<UpgradeBuildingScreen>()
            .Show(new(m_building, LeaveForSite, startUpgradeAutomatically: true, isUpgradeMode: false));

    /// <summary>The arrows may have led here from a building at the other end of the island.</summary>
    private void LeaveForSite()
    {
        UpgradeStarted?.Invoke();
        if (m_building.View is { } site)
            m_cameraManager.MoveCamera(site.CenterBuildingView(), CameraTweenSpeed.Slow);
    }
}

/// <summary>The pictures that the producers' rooms share.</summary>
internal static class RoomArt
{
    public const string FOLDER = "resort/places/production/";
}
