/*
 * Builds four texts once, with zero to three dots, and steps through them in a circle. The wording
 * depends on the scene.
 */
namespace Solmira.Common.Startup.Views;

/// <summary>Shows "Loading" with a growing row of dots.</summary>
internal sealed class LoadingTextAnimator : Component
{
    private const float DELAY = 0.75f;

    [Inject]
    private readonly I18N m_i18N = null!;

    internal required Label m_loadingText;

    /// <summary>
    /// Empty until OnStart fills it. OnUpdate takes a remainder by its length and so relies on
    /// that.
    /// </summary>
    private string[] m_currentKeys = [];
    private int m_currentKey;
    private float m_timer;

    public static Node Template() =>
        Kit.Text(Theme.Caption, out var text)
            .Named("LoadingText")
            .With(new LoadingTextAnimator { m_loadingText = text });

    protected override void OnStart()
    {
        var text =
            Node.Scene!.Name == SceneNames.CITY
                ? m_i18N.GetOrDefault("loading.scenario", "Loading Scenario")
                : m_i18N.GetOrDefault("loading.loading", "Loading");
        m_currentKeys = [text, $"{text}.", $"{text}..", $"{text}..."];
        // Begins with three dots; the first step goes from 3 to (3 + 1) % 4 = 0.
        m_currentKey = m_currentKeys.Length - 1;
    }

    protected override void OnUpdate()
    {
        // Unscaled, so the dots keep moving while game time is stopped.
        m_timer += Time.UnscaledDelta;
        if (m_timer > DELAY)
            (m_currentKey, m_timer) = ((m_currentKey + 1) % m_currentKeys.Length, 0);
        m_loadingText.Text = m_currentKeys[m_currentKey];
    }
}
