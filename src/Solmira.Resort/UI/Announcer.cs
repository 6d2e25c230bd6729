using Solmira.Common.UI.Feedback;

namespace Solmira.Resort.UI;

/// <summary>Tells the player something in a floating text.</summary>
internal sealed class Announcer(FloatingText.PoolManager floatingTexts, I18N i18N)
{
    /// <summary>In the middle of the screen.</summary>
    public void Say(string key, params ReadOnlySpan<object?> parameters) => SayVerbatim(i18N.Get(key, parameters));

    public void SayAt(Vector2 worldPosition, string key, params ReadOnlySpan<object?> parameters) =>
        floatingTexts.Create(new(i18N.Get(key, parameters), worldPosition, IsWorldPosition: true) { FontSize = 44 });

    public void SayVerbatim(string text) => floatingTexts.Create(new(text));
}
