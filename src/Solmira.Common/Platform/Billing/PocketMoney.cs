using System.Globalization;
using Solmira.Engine.Storage;

namespace Solmira.Common.Platform.Billing;

/// <summary>
/// What the pretend store lets a player spend: a little more each day, or gems would be worth nothing. What is put aside
/// pays for one product alone.
/// </summary>
internal sealed class PocketMoney(ITimeManager timeManager) : IOnLoadComplete
{
    public const decimal FULL = 20;
    private const decimal A_DAY = 1;

    // Kept on the device beside the open transactions: what was left, and on which day.
    private const string KEY = "billing_pocket_money";

    /// <summary>The store ids of what is put aside, once for each purchase.</summary>
    private const string ASIDE_KEY = "billing_put_aside";

    public decimal Left
    {
        get
        {
            var words = Preferences.Current.GetString(KEY).Split(' ');
            if (
                words.Length != 2
                || !decimal.TryParse(words[0], NumberStyles.Number, CultureInfo.InvariantCulture, out var left)
                || !int.TryParse(words[1], out var day)
            )
                return A_DAY;
            return Math.Min(FULL, left + (A_DAY * Math.Max(0, Today - day)));
        }
        set => Preferences.Current.SetString(KEY, string.Create(CultureInfo.InvariantCulture, $"{value} {Today}"));
    }

    private static List<string> Aside
    {
        get => [.. Preferences.Current.GetString(ASIDE_KEY).Split(' ', StringSplitOptions.RemoveEmptyEntries)];
        set => Preferences.Current.SetString(ASIDE_KEY, string.Join(' ', value));
    }

    private int Today => DateOnly.FromDateTime(timeManager.UtcNow).DayNumber;

    /// <summary>It grows from the store's first day on, whether anything is bought or not.</summary>
    public void OnLoadComplete()
    {
        if (Preferences.Current.GetString(KEY) == "")
            Left = A_DAY;
    }

    public void PutAside(string storeId) => Aside = [.. Aside, storeId];

    public bool IsPutAside(BillingProduct product) => Aside.Contains(product.StoreId);

    public void Pay(BillingProduct product)
    {
        var aside = Aside;
        if (aside.Remove(product.StoreId))
            Aside = aside;
        else
            Left -= product.LocalizedPrice;
    }
}
