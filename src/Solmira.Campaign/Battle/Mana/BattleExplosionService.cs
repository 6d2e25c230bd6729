using Solmira.Campaign.Battle.Progress;
using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Mana;

internal enum ExplosionType
{
    Mana,
    Item,
}

/// <summary>
/// Flies bursts of icons to the mana display or the coin counter. A burst whose origin is zero starts at that display.
/// </summary>
internal sealed class BattleExplosionService : IInitializable
{
    public const string ICON_MANA_KEY = AssetService.ROOT + "ui/ostrel/iconmana";
    public const string ICON_ITEM_KEY = AssetService.ROOT + "ui/ostrel/icon_{0}.png";

    private static readonly AudioEvent s_manaSound = new("play_fight_mana");
    private static readonly AudioEvent s_coinSound = new("play_gold_earn");

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly ManaView m_manaView = null!;

    [Inject]
    private readonly CurrencyHUD m_currencyHUD = null!;

    [Inject]
    private readonly ExplosionManager m_explosionManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public void Initialize()
    {
        // The catalogue outlives the scene, and through a field of this it would keep it.
        var (assets, items) = (m_assetService, m_itemManager);
        AssetCatalogue.Current.Map(
            ICON_ITEM_KEY,
            key =>
                key == ItemConstants.SoftCurrency
                    ? Art.Get("icons/battle-coin")
                    : assets.GetItemSprite(items.GetItem(key))
        );
    }

    public void Explode(
        ExplosionType explosionType,
        int quantity,
        bool isWorldPosition,
        Vector2 origin = default,
        Node? target = null,
        bool isFromMiddle = false,
        string itemKey = "",
        bool shouldPunch = true,
        bool isTargetWorldPosition = false
    )
    {
        if (explosionType == ExplosionType.Mana)
            ExplodeMana(quantity, isWorldPosition, isFromMiddle, origin, target, isTargetWorldPosition, shouldPunch);
        else
            ExplodeItem(
                quantity,
                isWorldPosition,
                isFromMiddle,
                origin,
                target,
                isTargetWorldPosition,
                itemKey,
                m_currencyHUD.UpdateCurrency
            );
    }

    public void ExplodeMana(
        int quantity,
        bool isWorldPosition,
        bool isFromMiddle = false,
        Vector2 overrideOrigin = default,
        Node? overrideTarget = null,
        bool isTargetWorldPosition = false,
        bool shouldPunch = true
    ) =>
        Burst(
            ICON_MANA_KEY,
            quantity,
            m_manaView.Drop,
            overrideOrigin,
            overrideTarget,
            Options(isWorldPosition, isFromMiddle, isTargetWorldPosition) with
            {
                ShouldPunch = shouldPunch,
                FinishedElementCallback = RingAt(overrideTarget, s_manaSound),
                SortingLayer = SortingLayers.HUD, // A screen that opens meanwhile covers them.
            }
        );

    public void ExplodeItem(
        int quantity,
        bool isWorldPosition,
        bool isFromMiddle,
        Vector2 overrideOrigin,
        Node? overrideTarget,
        bool isTargetWorldPosition,
        string itemKey,
        Action? finishedAnimationCallback = null,
        string sortingLayer = SortingLayers.FEEDBACK
    ) =>
        Burst(
            string.Format(ICON_ITEM_KEY, itemKey),
            quantity,
            m_currencyHUD.Coin,
            overrideOrigin,
            overrideTarget,
            Options(isWorldPosition, isFromMiddle, isTargetWorldPosition) with
            {
                FinishedElementCallback = RingAt(overrideTarget, s_coinSound),
                FinishedAnimationCallback = finishedAnimationCallback,
                SortingLayer = sortingLayer,
            }
        );

    /// <summary>A burst for each item among the rewards.</summary>
    /// <param name="sortingLayer">The HUD's if what opens next should cover them.</param>
    public void ExplodeRewards(
        IEnumerable<IReward> rewards,
        bool isWorldPosition,
        Vector2 origin,
        Node? target,
        bool isFromMiddle,
        string sortingLayer = SortingLayers.FEEDBACK
    )
    {
        foreach (var reward in rewards.OfType<ItemReward>())
            ExplodeItem(
                reward.Quantity,
                isWorldPosition,
                isFromMiddle,
                origin,
                target,
                isTargetWorldPosition: false,
                m_itemManager.GetItem(reward.ItemId).Key,
                m_currencyHUD.UpdateCurrency,
                sortingLayer
            );
    }

    private static ExplosionOptions Options(bool isWorldPosition, bool isFromMiddle, bool isTargetWorldPosition) =>
        new()
        {
            IsWorldPosition = isWorldPosition,
            IsFromMiddle = isFromMiddle,
            IsTargetWorldPosition = isTargetWorldPosition,
        };

    /// <summary>What is gained rings at its display; what is spent flies elsewhere, where a sound of its own awaits it.</summary>
    private Action<int>? RingAt(Node? overrideTarget, AudioEvent sound) =>
        overrideTarget is null ? _ => m_audioManager.PostEvent(sound) : null;

    private void Burst(
        string icon,
        int quantity,
        Node display,
        Vector2 origin,
        Node? target,
        ExplosionOptions options
    ) =>
        m_explosionManager.Explode(
            new ExplosionData(m_explosionManager.Settings.DefaultSize, icon),
            origin == Vector2.Zero ? display.Position : origin,
            target ?? display,
            quantity,
            options
        );
}
