using Solmira.Common.UI.Feedback;

namespace Solmira.Common.Economy;

/// <summary>
/// What features call to celebrate a reward and to learn when that is over. It shows nothing, so the callbacks run at
/// once, in the order of the parameters; the bursts that the player sees are <see cref="ExplosionManager"/>'s.
/// </summary>
internal sealed class ExplosionService(
    Container container,
    [Inject(ExplosionInstaller.ICON_TEMPLATE)] Func<Node> iconTemplate,
    [Inject(ScreenModuleInstaller.CANVAS_ROOT)] Node canvas
)
{
    private readonly List<ExplosionPrefabObj> m_pool = [];

    public void DoRewardExplosion(
        Reward reward,
        Vector2 origin,
        Action? finishAnimationCallback = null,
        Action? finishElementCallback = null,
        Action? finishAllExplosionCallback = null,
        Node? overrideTarget = null
    ) =>
        DoRewardExplosion(
            [reward],
            origin,
            finishAnimationCallback,
            finishElementCallback,
            finishAllExplosionCallback,
            overrideTarget
        );

    public void DoRewardExplosion(
        IEnumerable<Reward> rewards,
        Vector2 origin,
        Action? finishAnimationCallback = null,
        Action? finishElementCallback = null,
        Action? finishAllExplosionCallback = null,
        Node? overrideTarget = null
    ) => Finish(finishAnimationCallback, finishElementCallback, finishAllExplosionCallback);

    /// <summary>Ends a feedback by running those of its callbacks that were given.</summary>
    public void Finish(params ReadOnlySpan<Action?> callbacks)
    {
        foreach (var callback in callbacks)
            callback?.Invoke();
    }

    /// <summary>A burst icon on the main canvas. It returns to the pool when it is deactivated.</summary>
    public ExplosionPrefabObj CreateExplosion(ExplosionData explosionData, Vector2 anchoredPosition)
    {
        var icon = m_pool.Find(static pooled => !pooled.Node.IsActiveSelf);
        if (icon is null)
            m_pool.Add(icon = container.Instantiate<ExplosionPrefabObj>(iconTemplate(), canvas));
        icon.Node.SetActive(true);
        icon.SetExplosion(explosionData, anchoredPosition);
        return icon;
    }
}
