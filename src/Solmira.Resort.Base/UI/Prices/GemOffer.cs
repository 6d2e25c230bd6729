namespace Solmira.Resort.UI.Prices;

/// <summary>The look of buttons that take goods, and offer what is missing of them for gems.</summary>
internal static class GemOffer
{
    extension(Button button)
    {
        /// <summary>Green while the goods are there; without them golden and with a gem, like whatever costs gems.</summary>
        public void DressForGoods(bool areThere)
        {
            button.Dress(areThere ? ButtonStyle.Primary : ButtonStyle.Reward);
            button.Node.GetOrAdd<Sign>().Show(!areThere);
        }
    }

    private sealed class Sign : Component
    {
        private Node? m_gem;

        public void Show(bool isOffer)
        {
            if (m_gem is null)
                Node.Add(m_gem = Kit.Icon("gem", 54));
            m_gem.SetActive(isOffer);
        }
    }
}
