using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <summary>A crate on a ship's deck: open with something in it, or shut.</summary>
internal abstract class CargoShipCell : Component
{
    internal required Image m_backgroundImage;
    internal required Node m_contents;
    internal required Harvest m_harvest;

    [Inject]
    protected readonly ICargoShipManager m_cargoShipManager = null!;

    [Inject]
    protected readonly IItemManager m_itemManager = null!;

    [Inject]
    protected readonly IRewardService m_rewardService = null!;

    [Inject]
    protected readonly SignalBus m_signalBus = null!;

    [Inject]
    protected readonly Announcer m_announcer = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected ICargoShip m_cargoShip = null!;
    protected Guid m_guid;

    public int CargoShipIndex => m_cargoShip.LaneIndex;

    /// <summary>What lies in an open crate: a picture behind the crate's front, and a tag on that.</summary>
    protected static CellFace Contents(string front, Node glow) =>
        new(
            Kit.Stack(
                    glow.Pinned(Anchor.Bottom, 0, 100),
                    Kit.Icon(out var icon, 116).Pinned(Anchor.Bottom, 0, 106),
                    Kit.Picture(CargoAssets.FOLDER + front).Anchored(Anchor.Bottom),
                    Kit.Stack(Kit.Text(Theme.Small with { Size = 30 }, out var text))
                        .On("kit/tag")
                        .Padded(16, 0)
                        .Tall(42)
                        .AtLeast(78)
                        .Pinned(Anchor.Bottom, 0, 33)
                        .Out(out Image tag)
                )
                .Fill(),
            icon,
            text
        )
        {
            Tag = tag,
        };

    protected static Node Crate(out Image picture, params ReadOnlySpan<Node> over) =>
        Kit.Stack([Kit.Picture(out picture).Anchored(Anchor.Bottom), .. over]).Sized(184, 170).Solid();

    protected void ShowCrate(bool isOpen, bool isReward)
    {
        m_backgroundImage.Sprite = m_assetService.GetCargoShipBoxSprite(isOpen, isOpen && isReward);
        m_contents.SetActive(isOpen);
    }

    /// <summary>Shuts the crate, says so, and grants the experience that it brings.</summary>
    /// <param name="goods">What the player has got out of it.</param>
    protected void Settle(string textKey, int xp, AudioEvent sound, ItemReward? goods = null)
    {
        if (!m_screenManager.IsShown<LootBoxScreen>())
            m_announcer.SayAny(textKey);
        ShowCrate(isOpen: false, isReward: false);
        Node.KillTweens(complete: true);
        Node.PunchScale(0.2f, 0.3f);
        m_audioManager.PostEvent(sound, Node);

        List<Reward> gains = goods is null ? [] : [goods];
        var experience = new ExperienceReward { Quantity = xp };
        var origin = CargoShip.DetailedOrigin(m_cargoShip);
        if (
            m_rewardService.TryClaim(
                experience,
                new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, AnalyticsOrigin.CargoShip, origin)
            )
        )
            gains.Add(experience);
        m_harvest.Celebrate(gains, Node.Position);
    }

    protected void RefreshLane() => m_screenManager.GetScreen<CargoShipScreen>().RefreshCargoShipItem(CargoShipIndex);
}
