using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Figure;
using Solmira.Common.Core.Audio;

namespace Solmira.Campaign.Battle.Views;

/// <summary>What an effect view hangs on: the unit, which it then follows, or the cell.</summary>
internal enum ParentType
{
    Unit,
    Node,
}

/// <summary>What a timeline's signal asks of whoever showed the view.</summary>
internal enum SignalPurpose
{
    ApplyEffect,
}

/// <summary>One visual effect of the battle: a timeline of sprites and particles, perhaps with a floating number.</summary>
internal sealed class VFXView : Component
{
    private const float ORDINARY_RIG_SCALE = 0.7f;

    [Inject]
    private readonly BattleFloatingTextFeedbacksService m_floatingTextService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    internal bool m_canShowFloatText;
    internal FloatTextFeedbackType m_feedbackType;
    internal bool m_canShowVFX;
    internal bool m_isLoop;
    internal ParentType m_parentType;
    internal bool m_fitsUnit;
    internal float m_windUp;
    internal AudioEvent? m_sound;

    private readonly Action<int> m_onChangeSortValue;
    private readonly Action<bool> m_onChangeFaceDirection;
    private readonly Action<float> m_onChangeAttackSpeed;

    private TimelinePlayer? m_playableDirector;
    private List<ParticleEmitter> m_particles = [];
    private (Visual Visual, int Offset, bool StaysOnTop)[] m_renderers = [];
    private BattleUnitView? m_currentUnitView;
    private double? m_deactivationTime;

    // Views are shown many times a second, so their handlers are made once.
    public VFXView()
    {
        m_onChangeSortValue = UpdateParticlesSort;
        m_onChangeFaceDirection = UpdateFaceDirection;
        m_onChangeAttackSpeed = SetAttackSpeedMultiplier;
    }

    /// <summary>Listeners hear one showing only: they are forgotten when the view ends or is shown anew.</summary>
    public event Action<SignalPurpose>? OnSignalFired;

    /// <summary>The key that it was last shown for, by which the pool finds it again.</summary>
    public string FeedbackKey { get; private set; } = "";
    public bool IsVFXRunning { get; private set; }

    /// <summary>Has a picture that reaches over many cells. A fall, which stays on its cell, never counts.</summary>
    public bool IsLarge { get; private set; }
    public bool HasSignals => m_playableDirector is { HasSignals: true };

    /// <summary>A template's last step: finds its timeline and renderers, and takes their orders as sorting offsets.</summary>
    public void GetParticles()
    {
        m_particles = Node.FindAll<ParticleEmitter>(includeInactive: true);
        m_renderers =
        [
            .. Node.FindAll<Visual>(includeInactive: true)
                .Select(visual => (visual, visual.SortingOrder, visual.SortingLayer != SortingLayers.WORLD)),
        ];
        IsLarge =
            m_parentType == ParentType.Unit
            && m_renderers.Any(static renderer => renderer.Visual is ShapeRenderer { IsLarge: true });
        m_playableDirector = Node.Find<TimelinePlayer>();
        m_playableDirector?.SignalRaised += SignalFired;
    }

    public void ShowFeedback(
        BattleUnit? battleUnit,
        Node battleGridNodeTransform,
        string feedbackKey,
        int sortValue,
        float attackSpeed,
        bool unscaledTime,
        float floatTextValue,
        Stats stats
    )
    {
        FeedbackKey = feedbackKey;
        if (m_canShowFloatText && battleUnit is not null)
            m_floatingTextService.ShowFloatTextFeedback(
                m_feedbackType,
                battleUnit,
                stats,
                floatTextValue,
                unscaledTime
            );
        if (!m_canShowVFX || (m_isLoop && m_playableDirector is { IsPlaying: true }))
            return;

        // A lasting effect replays its view, which may have been lent to another unit between two ticks.
        if (IsVFXRunning)
            SetVFXActiveInactive();

        var unitView = battleUnit?.BattleUnitView;
        Follow(unitView);
        UpdateFaceDirection(unitView?.UnitAnimationController.IsFacingToRight ?? true);
        Aim(battleUnit);
        UpdateParticlesSort(unitView is { IsInSpotlight: true } ? unitView.MeshRenderer.SortingOrder : sortValue);
        Node.SetParent(
            m_parentType == ParentType.Unit && unitView is not null ? unitView.Body : battleGridNodeTransform
        );
        Node.LocalPosition = Vector2.Zero;
        Node.SetActive(true);
        m_audioManager.PostEvent(m_sound, Node);
        Play(unscaledTime);
        SetAttackSpeedMultiplier(attackSpeed);
        IsVFXRunning = true;
    }

    /// <summary>Starts anew from where its wind-up ends.</summary>
    public void SkipWindUp()
    {
        if (m_playableDirector is not { IsValid: true } timeline)
            return;
        timeline.Play(from: m_windUp);
        DeactivateAfterRest(timeline);
    }

    /// <summary>Shows it in full, or paler.</summary>
    public void SetStrength(float strength)
    {
        foreach (var (visual, _, _) in m_renderers)
            if (visual is ShapeRenderer shape)
                shape.Strength = strength;
            else
                visual.Alpha = strength;
    }

    /// <summary>Ends a looping view; one whose timeline waits at a pause first plays the rest. Others end by themselves.</summary>
    public void HideFeedback()
    {
        if (!m_canShowVFX || !m_isLoop)
            return;
        if (m_playableDirector is { IsValid: true, IsPlaying: false } paused)
        {
            paused.Resume();
            DeactivateAfterRest(paused);
        }
        else
            SetVFXActiveInactive();
    }

    public void DestroyView()
    {
        Follow(null);
        Node.Destroy();
    }

    public void SignalFired(string purpose)
    {
        var parsed = Enum.Parse<SignalPurpose>(purpose, ignoreCase: true);
        OnSignalFired?.Invoke(parsed);
    }

    /// <param name="multiplier">The speed of the clip that the view belongs to; 0 changes nothing.</param>
    public void SetAttackSpeedMultiplier(float multiplier)
    {
        if (multiplier == 0 || m_playableDirector is not { IsValid: true } timeline)
            return;
        timeline.Speed = multiplier;
        if (m_deactivationTime is not null)
            DeactivateAfterRest(timeline);
    }

    public void UpdateParticlesSort(int currentSort)
    {
        // Nothing of it must sink under the overlay that darkens the field behind a caster.
        var isInSpotlight = m_currentUnitView is { IsInSpotlight: true };
        var least = isInSpotlight ? UnitSorting.OVERLAY + 2 : int.MinValue;
        foreach (var (visual, offset, staysOnTop) in m_renderers)
        {
            visual.SortingLayer =
                isInSpotlight ? SortingLayers.HUD
                : staysOnTop ? UnitSorting.TOP
                : SortingLayers.WORLD;
            visual.SortingOrder = Math.Max(staysOnTop ? offset : currentSort + offset, least);
        }
    }

    /// <summary>Views are drawn for a unit that faces right.</summary>
    public void UpdateFaceDirection(bool isFacingRight)
    {
        var rig = m_fitsUnit ? m_currentUnitView?.SkeletonAnimation.Rig : null;
        var scale = rig is null ? 1 : rig.Scale * BattleSpace.FigureScale(rig) / ORDINARY_RIG_SCALE;
        Node.LocalScale = new Vector2(isFacingRight ? 1 : -1, 1) * scale;
    }

    // After the timelines have advanced, so that a signal at the very end is not lost in a long frame.
    protected override void OnLateUpdate()
    {
        if (Time.Now >= m_deactivationTime)
            SetVFXActiveInactive();
    }

    protected override void OnDestroy() => Follow(null);

    private void Aim(BattleUnit? unit)
    {
        var way = unit is not null && unit.Target.Exists() ? unit.Target.Node.Position - unit.Node.Position : default;
        var aim = new Vector2(MathF.Abs(way.X), way.Y).Angle();
        foreach (var (visual, _, _) in m_renderers)
            if (visual is ShapeRenderer shape)
                shape.Aim = aim;
    }

    private void Play(bool unscaledTime)
    {
        if (m_playableDirector is not { } timeline)
        {
            Log.Warning($"[VFXView] m_playableDirector not set for vfx of name: {Node.Name}");
            return;
        }
        foreach (var emitter in m_particles)
            emitter.UnscaledTime = unscaledTime;
        (timeline.Unscaled, timeline.Speed) = (unscaledTime, 1);
        timeline.Play();
        if (timeline.Wrap == WrapMode.None && !m_isLoop)
            DeactivateAfterRest(timeline);
    }

    /// <summary>The sparks of a hurried timeline live as long as ever, so it keeps its view for longer.</summary>
    private void DeactivateAfterRest(TimelinePlayer timeline) =>
        m_deactivationTime = Time.Now + timeline.Speed * (timeline.Duration - timeline.Time);

    private void SetVFXActiveInactive()
    {
        Node.SetActive(false);
        m_playableDirector?.Stop();
        (m_deactivationTime, IsVFXRunning, OnSignalFired) = (null, false, null);
        Follow(null);
        UpdateParticlesSort(0);
    }

    private void Follow(BattleUnitView? unitView)
    {
        m_currentUnitView?.OnChangeSortValue -= m_onChangeSortValue;
        m_currentUnitView?.OnChangeFaceDiretion -= m_onChangeFaceDirection;
        m_currentUnitView?.OnChangeAttackSpeed -= m_onChangeAttackSpeed;
        m_currentUnitView = unitView;
        unitView?.OnChangeSortValue += m_onChangeSortValue;
        unitView?.OnChangeFaceDiretion += m_onChangeFaceDirection;
        unitView?.OnChangeAttackSpeed += m_onChangeAttackSpeed;
    }
}
