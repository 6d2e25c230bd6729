using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Shop;

internal enum CurrencyType
{
    SOFT_CURRENCY,
    HARD_CURRENCY,
}

/// <summary>The player's coins or gems. The number ticks to each new amount.</summary>
internal sealed class HUDCurrency : HUDWidget
{
    public const string SOFTCURRENCY_INSTANCE_ID = "hud_softcurrency";
    public const string HARDCURRENCY_INSTANCE_ID = "hud_hardcurrency";

    private const string GOLD_KEY = "gold";
    private const string DIAMOND_KEY = "diamonds";
    private const string EARN = "_earn";

    internal required CurrencyType m_currencyType;
    internal required Label m_currencyText;
    internal required Node m_notification;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    /// <summary>The amount last heard.</summary>
    private int m_currencyAmount;

    /// <summary>Heard as the number begins to climb, which for a prize is once its box has closed.</summary>
    private string? m_earnedSound;
    private RunningNumber m_number = null!;

    public required Image Image { get; init; }

    /// <summary>Cleared by whoever has a sound of their own for the next change.</summary>
    public bool CanPlaySound { get; set; }

    private bool IsSoft => m_currencyType == CurrencyType.SOFT_CURRENCY;
    private int ItemId => (int)(IsSoft ? ItemID.Soft_Currency : ItemID.Hard_Currency);
    private int Amount => m_storageManager.GetItemAmount(ItemId);

    /// <summary>A prize is paid at once, but told of and unpacked first.</summary>
    private int CountedAmount => Math.Max(0, Amount - m_lootBoxService.GetUnopenedAmount(ItemId));

    public static Node Template(CurrencyType type, out HUDCurrency counter)
    {
        var (name, icon, width, group) =
            type == CurrencyType.SOFT_CURRENCY
                ? ("Coins", "coin", 304, IAPStoreProduct.SOFT_CURRENCY_GROUP)
                : ("Gems", "gem", 256, IAPStoreProduct.HARD_CURRENCY_GROUP);
        var plus = HUDShoppingButton.Template(group, out var buy).Named($"Buy{name}");
        var dot = Kit.Alert().Scaled(0.6f).Pinned(Anchor.TopRight, 2, 2).Hidden();
        return Kit.Counter(icon, out var picture, out var amount, plus.Add(dot))
            .AtLeast(width)
            .ClickedAsAWhole(buy)
            .AsWidget(
                name,
                counter = new HUDCurrency
                {
                    m_currencyType = type,
                    m_currencyText = amount,
                    m_notification = dot,
                    Image = picture.Get<Image>(),
                }
            );
    }

    public void ShowNotification(bool state) => m_notification.SetActive(state);

    public void UpdateText()
    {
        if (!m_number.RunTo(CountedAmount))
            return;
        Image.Node.Bump();
        if (m_earnedSound is not null)
            m_audioManager.PostEvent(m_earnedSound, m_audioManager.Node);
    }

    public void PlaySound(OnStorageUpdateItemSignal signal)
    {
        var isInTutorial = m_tutorialManager.HasActiveTutorial;
        if (signal.Item.Id != ItemId || (!isInTutorial && Amount == m_currencyAmount))
            return;
        var suffix = !isInTutorial && Amount > m_currencyAmount ? EARN : "_spend";
        m_currencyAmount = Amount;
        var sound = $"play_{(IsSoft ? GOLD_KEY : DIAMOND_KEY)}{suffix}";
        if (!m_audioManager.CheckIfEventExists(sound))
            return;
        if (CanPlaySound && suffix == EARN)
            m_earnedSound = sound;
        else if (CanPlaySound)
            m_audioManager.PostEvent(sound, m_audioManager.Node);
        CanPlaySound = true;
    }

    protected override void Wire()
    {
        Listen<OnStorageUpdateItemSignal>(PlaySound);
        CanPlaySound = true;
        m_number = new RunningNumber(this, Write);
        m_number.Jump(CountedAmount);
    }

    // Money may also arrive without a signal.
    protected override void OnLateUpdate()
    {
        if (!IsWired || m_screenManager.IsShown<LootBoxScreen>())
            return;
        UpdateText();
        if (m_lootBoxService.GetUnopenedAmount(ItemId) == 0)
            m_earnedSound = null;
    }

    private void Write(int amount) =>
        m_currencyText.SetNumber(m_currencyService.GetMultipliedHardCurrencyValueForText(amount, ItemId));
}
