using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Production.Rooms;

/// <summary>
/// The player's level on a room's roof, to which experience flies. Products fly to a crate beside it, which is there only
/// while they do: among the buttons it would look like one.
/// </summary>
internal sealed class Harvest : Component
{
    private const int MOST_ICONS = 5;
    private const float FILL_SECONDS = 0.3f;

    /// <summary>A flight takes less.</summary>
    private const float STORAGE_SECONDS = 1.6f;

    internal required CanvasGroup m_storage;
    internal required Node m_sign;
    internal required Label m_levelText;
    internal required ProgressBar m_xpBar;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly ExplosionManager m_explosionManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    /// <summary>Stands left of the help button. Give it to <c>ResortKit.Place</c>.</summary>
    public static Node Template(out Harvest harvest)
    {
        var storage = new CanvasGroup();
        return Kit.Row(
                Kit.Icon("resort/icons/storage", 84).With(storage),
                Kit.Stack(
                        Kit.Bar(ButtonStyle.Secondary, out var bar, 40).AlignedSelf(Align.Center).Wide(150),
                        LevelSign.Template(out var level, 88).Pinned(Anchor.Left, 40, 3).Out(out var sign)
                    )
                    .Padded(new Edges(Left: 76))
            )
            .Named("Harvest")
            .Anchored(Anchor.TopRight, 244, 14)
            .With(
                harvest = new Harvest
                {
                    m_storage = storage,
                    m_sign = sign,
                    m_levelText = level,
                    m_xpBar = bar,
                }
            );
    }

    /// <summary>Sends off what the player has been given already.</summary>
    /// <param name="experience">Null if none was granted.</param>
    /// <param name="from">The position of a node of the screen.</param>
    public void Celebrate(ItemReward product, ExperienceReward? experience, Vector2 from) =>
        Celebrate(experience is null ? [product] : [product, experience], from);

    /// <summary>Money flies to the screen's purses. A chest opens by itself, and then nothing flies over it.</summary>
    public void Celebrate(List<Reward> rewards, Vector2 from)
    {
        m_explosionService.DoRewardExplosion(rewards, from);
        if (m_screenManager.IsShown<LootBoxScreen>())
        {
            FillBar();
            return;
        }
        foreach (var reward in rewards)
            if (reward is ExperienceReward experience)
                Fly(CellAssets.XP_ICON, 56, experience.Quantity, m_sign, FillBar);
            else if (
                reward is ItemReward gain
                && m_itemManager.GetItem(gain.ItemId) is var item
                && !LootBoxService.IsLootbox(item.ItemType)
            )
            {
                var purse = Node.Parent!.FindAll<HUDIndependentView>().Find(view => (int)view.ItemID == item.Id);
                var icon = AssetService.GetItemSpritePath(item.Key, item.ItemType);
                if (purse is null)
                    ShowStorage();
                Fly(icon, purse is null ? 110 : 64, gain.Quantity, purse?.Icon ?? m_storage.Node);
            }

        void Fly(string icon, float size, int count, Node target, Action? landed = null) =>
            m_explosionManager.Explode(
                new(new Vector2(size), AssetService.ROOT + icon),
                from,
                target,
                Math.Min(count, MOST_ICONS),
                new() { FinishedAnimationCallback = landed }
            );
    }

    protected override void OnCreate() =>
        Listen<OnScreenBeforeShowSignal>(signal =>
        {
            if (Node.IsActive && signal.Screen is not (IPointerTip or DialogScreen { ShouldShowWorld: true }))
                m_explosionManager.Vanish();
        });

    protected override void OnDisable() => m_explosionManager.Vanish();

    protected override void OnEnable()
    {
        m_levelText.SetNumber(m_playerManager.ShownLevel);
        m_xpBar.Jump(m_playerManager.LevelShare);
        m_storage.KillTweens();
        m_storage.Alpha = 0;
    }

    private void ShowStorage()
    {
        m_storage.KillTweens();
        m_storage.Alpha = 1;
        m_storage.TweenAlpha(0, FILL_SECONDS).Delay(STORAGE_SECONDS);
    }

    private void FillBar()
    {
        m_levelText.SetNumber(m_playerManager.ShownLevel);
        Tween.KillAll(this);
        var share = m_playerManager.LevelShare;
        Tween.Value(share < m_xpBar.Value ? 0 : m_xpBar.Value, share, FILL_SECONDS, m_xpBar.Jump).For(this);
    }
}
