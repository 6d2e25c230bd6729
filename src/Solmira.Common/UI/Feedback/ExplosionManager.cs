namespace Solmira.Common.UI.Feedback;

/// <summary>Bursts icons out of a point and flies them on curves to a counter, which gives a punch as each lands.</summary>
public sealed class ExplosionManager(
    ExplosionSettings settings,
    SignalBus signalBus,
    [Inject(ScreenModuleInstaller.CANVAS_ROOT)] Node mainCanvas,
    [Inject(ExplosionInstaller.ICON_TEMPLATE)] Func<Node> iconTemplate
)
{
    private const float WAIT_INTERVAL = 0.25f;

    private readonly List<ExplosionPrefabObj> m_explosionPool = [];
    private int m_numberOfExplosionLeft;
    private bool m_shouldPunch;

    public ExplosionSettings Settings => settings;

    public bool IsExploding() => m_numberOfExplosionLeft > 0;

    /// <summary>Fires <see cref="OnExplosionEnd"/> as soon as no icon is in flight.</summary>
    public void WaitExplosion()
    {
        if (IsExploding())
            Tween.After(WAIT_INTERVAL, WaitExplosion).Unscaled().For(mainCanvas);
        else
            signalBus.Fire<OnExplosionEnd>();
    }

    /// <summary>Takes what is in flight out of sight, for a screen that it has nothing to do with.</summary>
    public void Vanish()
    {
        foreach (var icon in m_explosionPool.Where(static icon => icon.Node.IsActiveSelf))
            icon.Vanish();
    }

    /// <param name="explosionData">The icon.</param>
    /// <param name="from">A screen point, unless the options say otherwise.</param>
    /// <param name="to">What the icons fly to.</param>
    /// <param name="count">How many fly, up to <see cref="ExplosionSettings.MaxCount"/>.</param>
    /// <param name="options">Callbacks and the meaning of the two ends.</param>
    public void Explode(ExplosionData explosionData, Vector2 from, Node to, int count, ExplosionOptions? options = null)
    {
        options ??= new ExplosionOptions();
        m_shouldPunch = options.ShouldPunch;
        count = Math.Min(count, settings.MaxCount);
        m_numberOfExplosionLeft += count;

        var start = options.IsFromMiddle ? mainCanvas.CenterOnWorld() : ToScreen(from, options.IsWorldPosition);
        var end = GetTargePosition(to, options);
        var shortest = settings.ExplosionTime / (options.IsReverseExplosion ? settings.ReverseSpeed : settings.Speed);
        var longest = 0f;
        for (var i = 0; i < count; i++)
        {
            var (index, icon) = (i, CreateExplosion(explosionData, start, options.SortingLayer));
            var seconds = shortest + Rng.Range(0, settings.ExplosionTimeRange);
            DoExplosionAnimation(icon, end, seconds).OnComplete(() => Land(icon, index, to, options));
            longest = MathF.Max(longest, seconds);
        }
        Coroutiner.WaitForSeconds(() => Finish(options), longest);
    }

    private static Vector2 GetTargePosition(Node to, ExplosionOptions options) =>
        ToScreen(options.OverrideTarget ?? to.Position, options.IsTargetWorldPosition);

    private static Vector2 ToScreen(Vector2 point, bool isInWorld) =>
        isInWorld ? Camera.Main!.WorldToScreen(point) : point;

    private Node CreateExplosion(ExplosionData data, Vector2 screenPoint, string layer)
    {
        var icon = m_explosionPool.Find(static pooled => !pooled.Node.IsActiveSelf);
        if (icon is null)
            m_explosionPool.Add(icon = mainCanvas.Spawn<ExplosionPrefabObj>(iconTemplate()));
        icon.Node.SetActive(true);
        icon.SetExplosion(data, mainCanvas.ToLocal(screenPoint), layer);
        return icon.Node;
    }

    private Tween DoExplosionAnimation(Node icon, Vector2 target, float seconds)
    {
        var bend = Rng.InsideUnitCircle() * settings.ItemRadiusAreaMultiplier * Canvas.ScreenScale;
        return icon.TweenPath([(icon.Position + target) / 2 + bend, target], seconds).Ease(settings.SecondStepEase);
    }

    private void Land(Node icon, int index, Node target, ExplosionOptions options)
    {
        icon.SetActive(false);
        m_numberOfExplosionLeft--;
        options.FinishedElementCallback?.Invoke(index);
        if (m_shouldPunch && target.IsActive && !Tween.IsTweening(target))
            target.PunchScale(settings.PunchScale, settings.PunchTime, settings.PunchVibrato);
        if (!IsExploding())
            options.FinishAllExplosionCallback?.Invoke();
    }

    private void Finish(ExplosionOptions options)
    {
        options.FinishedAnimationCallback?.Invoke();
        signalBus.Fire<OnExplosionEnd>();
    }
}
