using Solmira.Common.UI.Feedback;

namespace Solmira.Common.UI;

/// <summary>Greys buttons out in such a way that a click on them is answered with the reason.</summary>
internal static class GreyedButtons
{
    extension(Button button)
    {
        /// <param name="whyNot">The key of what a click says while the button cannot be used.</param>
        /// <param name="values">For the placeholders in that text.</param>
        public void AllowIf(bool canBeUsed, string whyNot, params object?[] values)
        {
            button.Interactable = canBeUsed;
            button.Node.GetOrAdd<Excuse>().Set(whyNot, values);
        }
    }

    private sealed class Excuse : Component
    {
        [Inject]
        private readonly FloatingText.PoolManager m_floatingTexts = null!;

        [Inject]
        private readonly I18N m_i18N = null!;

        private string m_key = "";
        private object?[] m_values = [];

        public void Set(string key, object?[] values) => (m_key, m_values) = (key, values);

        protected override void OnCreate() => Node.Get<Button>().Refused += Say;

        private void Say() => m_floatingTexts.Refuse(new(m_i18N.Get(m_key, m_values)));
    }
}
