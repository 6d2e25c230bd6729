namespace Solmira.Campaign.Battle.Legacy;

/// <summary>The prototype's round caption, which fades by itself. Nothing calls this yet.</summary>
internal sealed class BattleRoundText(Label text) : Component
{
    private const float FADE_SECONDS = 0.3f;

    internal required float m_hideCooldown;

    public void Show(int round = 0, int totalRounds = 0)
    {
        var group = Node.GetOrAdd<CanvasGroup>();
        text.Text = $"Round {round} of {totalRounds}";
        group.KillTweens();
        group.Alpha = 1;
        group.TweenAlpha(0, FADE_SECONDS).Delay(m_hideCooldown);
    }
}

/// <summary>
/// Keeps the prototype's splash for ultimate skills, and the vignette behind it. Nothing calls this yet.
/// </summary>
internal sealed class UltimateSkillUIManager(Container container, Func<Node> template, Node vignette)
{
    private UltimateSkillEffectView? m_view;

    public UltimateSkillEffectView GetView() =>
        m_view ??= container.Instantiate<UltimateSkillEffectView>(
            template(),
            container.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA)
        );

    public void ForceHideUltimeSkillView() => m_view?.Hide();

    public void OnHideUltimateSkillUI() => vignette.SetActive(false);
}

/// <summary>The splash: a character's picture slides in, and later everything fades. Nothing calls this yet.</summary>
internal sealed class UltimateSkillEffectView(Image character) : Component
{
    private const float SECONDS = 0.3f;

    private UltimateSkillUIManager? m_manager;

    private CanvasGroup Group => Node.GetOrAdd<CanvasGroup>();

    public void Setup(UltimateSkillUIManager manager)
    {
        m_manager = manager;
        Tween.KillAll(this);
        Group.Alpha = 1;
        Tween
            .Together(
                character.TweenAlpha(1, SECONDS).From(0),
                character.Node.TweenAnchoredX(0, SECONDS).From(-character.Node.Size.X)
            )
            .For(this);
    }

    public void Hide() => Group.TweenAlpha(0, SECONDS).OnComplete(OnFaded).For(this);

    private void OnFaded()
    {
        Node.SetActive(false);
        m_manager?.OnHideUltimateSkillUI();
    }
}
