using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI.Prices;

/// <summary>Offers to pay for an action with a coupon, while the player has one. The screen listens to its button.</summary>
internal sealed class CouponButton : Component
{
    internal required Label m_amountText;
    internal required Image m_icon;

    /// <summary>The ordinary price, which an obligatory coupon hides.</summary>
    internal Node? m_defaultActionButton;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public required Button Button { get; init; }

    /// <summary>After changing it, call <see cref="CheckButtonState"/>.</summary>
    public required ItemID CouponItemId { get; set; }

    /// <summary>Null for an item that the table of coupons lacks; the button then stays hidden.</summary>
    public CouponData? CouponData { get; private set; }

    /// <summary>Whether the action takes coupons. After changing it, call <see cref="CheckButtonState"/>.</summary>
    public bool IsTaken { get; set; } = true;

    private int StorageAmount => CouponData is null || !IsTaken ? 0 : m_storageManager.GetItemAmount((int)CouponItemId);

    /// <summary>A screen calls this whenever it refreshes the action.</summary>
    public void CheckButtonState()
    {
        if (CouponData?.ItemId != CouponItemId)
            CouponData = FindCouponData();
        var isOffered = StorageAmount > 0;
        m_defaultActionButton?.SetActive(!isOffered || CouponData!.UsageType == CouponUsageType.OPTIONAL);
        if (isOffered)
        {
            m_icon.Sprite = m_assetService.GetCouponByItemIdName(CouponItemId);
            WriteAmount();
        }
        Node.SetActive(isOffered);
    }

    /// <summary>Counts again and goes when none is left, but never comes back.</summary>
    public void UpdateButtonState()
    {
        if (StorageAmount > 0)
        {
            WriteAmount();
            return;
        }
        Node.SetActive(false);
        if (m_defaultActionButton is null)
            Log.Warning("[CouponButton] Default action button not found, check if this is intentional");
        m_defaultActionButton?.SetActive(true);
    }

    protected override void OnCreate()
    {
        Listen<OnStorageRemoveCouponSignal>(() =>
        {
            if (IsActiveAndEnabled)
                UpdateButtonState();
        });
        Listen<OnStorageUpdateItemSignal>(signal =>
        {
            // Also while it is hidden: a gift may bring the first coupon.
            if (signal.Item.Id == (int)CouponItemId && StorageAmount > 0 && Node.Parent?.IsActive == true)
                CheckButtonState();
        });
    }

    protected override void OnEnable() => CheckButtonState();

    private CouponData? FindCouponData()
    {
        if (CouponItemId.ToString().Contains("coupom", StringComparison.OrdinalIgnoreCase))
            return m_storageManager.GetCouponDataByItemId((int)CouponItemId);
        Log.Error("[CouponButton] The current item type it's not a coupon!");
        return null;
    }

    private void WriteAmount() => m_amountText.Text = $"{StorageAmount:N0}/{CouponData!.RequiredAmount:N0}";
}
