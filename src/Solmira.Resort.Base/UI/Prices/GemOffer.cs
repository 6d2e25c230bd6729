using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI.Prices;

/// <summary>The look of buttons that take goods, and offer what is missing of them for gems.</summary>
internal static class GemOffer
{
    extension(Button button)
    {
        /// <summary>Green while the goods are there; without them golden and with a price, like whatever costs gems.</summary>
        public void DressForGoods(IReadOnlyList<Requirement> cost) =>
            button.Dress(button.ShowPriceOfMissing(cost) ? ButtonStyle.Reward : ButtonStyle.Primary);

        /// <returns>Whether anything is missing.</returns>
        public bool ShowPriceOfMissing(IReadOnlyList<Requirement> cost) => button.Node.GetOrAdd<Sign>().Show(cost);
    }

    private sealed class Sign : Component
    {
        private const int GEMS = (int)ItemID.Hard_Currency;

        [Inject]
        private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

        [Inject]
        private readonly CurrencyService m_currencyService = null!;

        [Inject]
        private readonly StorageManager m_storageManager = null!;

        [Inject]
        private readonly AssetService m_assetService = null!;

        private Label? m_priceText;
        private Node? m_sign;
        private int m_price;

        public bool Show(IReadOnlyList<Requirement> cost)
        {
            if (m_sign is null)
                Node.Add(m_sign = Kit.Row(Kit.Icon("gem", 54), Kit.Number(out m_priceText)).Gap(Theme.SMALL_GAP));
            m_price = m_missingItems.PriceOf(cost);
            m_priceText!.Text = m_currencyService.GetMultipliedHardCurrencyValueAsText(m_price, GEMS);
            m_sign.SetActive(m_price > 0);
            ColorPrice();
            return m_price > 0;
        }

        protected override void OnCreate() => Listen<OnStorageAddItemSignal>(ColorPrice);

        /// <summary>Lilac like all prices in gems, or reddish while the player has too few.</summary>
        private void ColorPrice()
        {
            if (m_priceText is not null)
                m_assetService.ChangeFontByPreset(
                    m_priceText,
                    m_storageManager.GetItemAmount(GEMS) < m_price ? FontStyleType.Red : FontStyleType.Purple
                );
        }
    }
}
