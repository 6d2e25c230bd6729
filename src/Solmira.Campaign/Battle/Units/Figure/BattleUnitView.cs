using Solmira.Campaign.Battle.Units.Hud;
using Solmira.Campaign.Battle.Views;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>A unit's figure: plays its clips together with their effects, and tells those effects how to follow it.</summary>
internal sealed class BattleUnitView : Component
{
    public const string PLACE_VFX_KEY = "place";
    public const string MERGE_VFX_KEY = "merge";
    public const string DEATH_VFX_KEY = "death";
    public const string FRIGHT_VFX_KEY = "fright";

    private const string FRIGHT_CLIP = "Fright";
    private const string DISMAY_CLIP = "Dismay";

    [Inject]
    private readonly BattleVFXService m_battleVFXService = null!;

    [Inject]
    private readonly TimeScaleService m_timeScaleService = null!;

    internal required Skeleton m_skeletonAnimation;
    internal required UnitAnimationController m_unitAnimationController;
    internal required ArcilaMarkViewController m_arcilaMarkViewController;
    internal required UnitStarsView m_unitStarsView;
    internal required UnitFlinch m_flinch;
    internal required Node m_body;
    internal required Node m_floatTextPositionTransform;
    internal required Node m_face;

    private readonly Dictionary<string, string> m_prefixedKeys = [];
    private int m_sortValue;

    public event Action<int>? OnChangeSortValue;
    public event Action<float>? OnChangeAttackSpeed;

    /// <summary>Raised with whether the unit now faces right.</summary>
    public event Action<bool>? OnChangeFaceDiretion;

    public Skeleton SkeletonAnimation => m_skeletonAnimation;
    public Visual MeshRenderer => m_skeletonAnimation;
    public UnitAnimationController UnitAnimationController => m_unitAnimationController;
    public ArcilaMarkViewController ArcilaMarkViewController => m_arcilaMarkViewController;
    public Node FloatTextPositionTransform => m_floatTextPositionTransform;

    /// <summary>The face, which no number is to cover.</summary>
    public Node Face => m_face;

    /// <summary>Where the unit is seen, which between two fixed steps or in a leap is not where it stands.</summary>
    public Node Body => m_body;

    /// <summary>Whether it hides who stands behind it.</summary>
    public bool IsGiant => BattleSpace.IsGiant(m_skeletonAnimation.Rig!);

    /// <summary>Names the card that introduces the unit when it is first met.</summary>
    public string InterstitialKey => Unit.BattleUnitData.PrefabKey;

    /// <summary>While true, the figure is drawn above the ultimate's overlay and moves in real time.</summary>
    public bool IsInSpotlight
    {
        get;
        set
        {
            field = m_skeletonAnimation.Unscaled = value;
            ApplySorting();
        }
    }

    private BattleUnit Unit => field ??= Node.Get<BattleUnit>();

    public void PlayAnimationWithVFX(
        string name,
        bool isLoop,
        BattleUnit? battleUnit,
        bool isForced = false,
        bool isToProcess = false
    )
    {
        if (battleUnit is null)
            return;
        Play(name, isLoop, isForced, isToProcess);
        ShowVFX(name, withKeyPrefix: true);
    }

    /// <summary>Given a unit, the clip loops at that unit's attack speed, whatever the other arguments say.</summary>
    public void PlayAnimationWithVFXWithSpeed(
        string name,
        bool isLoop,
        BattleUnit? battleUnit,
        bool isToProcess = false,
        bool isForced = false,
        bool unscaledTime = false
    )
    {
        var multiplier = 0f;
        if (battleUnit is null)
            Play(name, isLoop, isForced, isToProcess);
        else
        {
            var speed = battleUnit.GetCurrentStat(Stats.AttackSpeed);
            m_unitAnimationController.PlayAnimationWithSpeed(name, speed, isLoop: true);
            multiplier = m_unitAnimationController.GetAnimationSpeed(name, speed);
        }
        ShowVFX(name, multiplier, unscaledTime, withKeyPrefix: true);
    }

    public void ShowVFX(
        string effect,
        float attackSpeedMultiplier = 0,
        bool unscaledTime = false,
        bool withKeyPrefix = false
    )
    {
        var view = m_battleVFXService.ShowFeedback(
            withKeyPrefix ? Prefixed(effect) : effect,
            Unit,
            0,
            Stats.None,
            attackSpeedMultiplier,
            unscaledTime
        );
        if (IsInSpotlight && m_unitAnimationController.EntitySpeed > 1)
            view?.SkipWindUp();
    }

    public string GetVfxKeyBasedOnUnitType(string key) => key + Unit.UnitType;

    public void OnInitializeUnit()
    {
        ShowVFX(GetVfxKeyBasedOnUnitType(PLACE_VFX_KEY));
        m_flinch.Squash();
    }

    /// <summary>Paints one of the enemy's kind blue, who fights for the player.</summary>
    public void ChangeSides()
    {
        var look = m_skeletonAnimation.OwnLook;
        (look.Grey, look.Black, look.Tint) = (1, Color.Hex(0x17408F), Color.Hex(0xA6D6FF));
    }

    public void OnMergeUnit()
    {
        ShowVFX(MERGE_VFX_KEY);
        m_flinch.Flash();
    }

    public void OnHit() => m_flinch.Flash();

    /// <summary>The fall of a boss is staged by <see cref="BossFall"/>.</summary>
    public void OnDie()
    {
        if (!IsGiant)
            ShowVFX(DEATH_VFX_KEY);
    }

    /// <summary>Cowers until <see cref="TakeHeart"/>, whatever it is doing.</summary>
    public void TakeFright()
    {
        ShowVFX(FRIGHT_VFX_KEY, unscaledTime: true);
        m_flinch.Startle();
        Overlay(FRIGHT_CLIP);
    }

    /// <summary>It fights on, but has lost its grin.</summary>
    public void TakeHeart() => Overlay(DISMAY_CLIP);

    public void UpdateStars() => m_unitStarsView.UpdateStars();

    public void ChangeSortValue(int sort)
    {
        m_sortValue = IsGiant ? sort - UnitSorting.GIANT_STEP_BACK : sort;
        ApplySorting();
    }

    public void OnChangeFaceDirection() => OnChangeFaceDiretion?.Invoke(m_unitAnimationController.IsFacingToRight);

    public void OnUpdateAttackSpeed(float multiplier) => OnChangeAttackSpeed?.Invoke(multiplier);

    /// <summary>Shows the attack's effect again for the next cycle.</summary>
    public void OnCompleteAutoAttackAnimation()
    {
        var speed = Unit.GetCurrentStat(Stats.AttackSpeed);
        ShowVFX(
            UnitClips.BASIC_ATTACK,
            m_unitAnimationController.GetAnimationSpeed(UnitClips.BASIC_ATTACK, speed),
            withKeyPrefix: true
        );
    }

    // Real time goes on behind the pause menu, but who moves on it must not.
    protected override void OnUpdate() =>
        m_skeletonAnimation.IsAnimating =
            !m_skeletonAnimation.Unscaled || m_timeScaleService.GetResultingTimeScale(BossFall.TIME_SCALER) > 0;

    protected override void OnDestroy() =>
        (OnChangeSortValue, OnChangeAttackSpeed, OnChangeFaceDiretion) = (null, null, null);

    private void Play(string name, bool isLoop, bool isForced, bool isToProcess)
    {
        if (isForced)
            m_unitAnimationController.ForceAnimation(name, isLoop, isToProcess);
        else
            m_unitAnimationController.PlayAnimation(name, isLoop, isToProcess);
    }

    /// <summary>Lays a clip over all others, if the figure has it.</summary>
    private void Overlay(string clip)
    {
        if (m_skeletonAnimation.Rig!.FindClip(clip) is not null)
            m_skeletonAnimation.Play(clip, loop: true, track: 1);
    }

    private void ApplySorting()
    {
        m_skeletonAnimation.SortingLayer = IsInSpotlight ? SortingLayers.HUD : SortingLayers.WORLD;
        m_skeletonAnimation.SortingOrder = IsInSpotlight ? UnitSorting.CASTER : m_sortValue;
        OnChangeSortValue?.Invoke(m_skeletonAnimation.SortingOrder);
    }

    private string Prefixed(string effect) =>
        m_prefixedKeys.TryGetValue(effect, out var key)
            ? key
            : m_prefixedKeys[effect] = $"{Unit.BattleUnitData.PrefabKey}_{effect}";
}
