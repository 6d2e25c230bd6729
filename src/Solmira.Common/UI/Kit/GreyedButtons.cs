using Solmira.Common.Core.Audio;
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
        private static readonly AudioEvent s_sound = new("play_ui_refuse");

        [Inject]
        private readonly AudioManager m_audioManager = null!;

        [Inject]
        private readonly FloatingText.PoolManager m_floatingTexts = null!;

        [Inject]
        private readonly I18N m_i18N = null!;

        private string m_key = "";
        private object?[] m_values = [];

        public void Set(string key, object?[] values) => (m_key, m_values) = (key, values);

        protected override void OnCreate() => Node.Get<Button>().Refused += Say;

        private void Say()
        {
            m_audioManager.PostEvent(s_sound);
            m_floatingTexts.Create(new(m_i18N.Get(m_key, m_values)));
        }
    }
}
