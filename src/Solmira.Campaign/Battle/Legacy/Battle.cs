using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Legacy;

/// <summary>Nothing calls this yet.</summary>
internal sealed record OnChangeBattleSpeedSignal;

/// <summary>Nothing calls this yet.</summary>
internal sealed record OnSetBattleSpeedOverrideSignal;

/// <summary>Nothing calls this yet.</summary>
internal sealed record OnUpdateMaxBattleCharactersSignal;

/// <summary>Settings of the first battle prototype. Nothing calls this yet.</summary>
internal sealed record BattleConfig(float CharactersAceleration, bool CanShowDebugText);

/// <summary>
/// The speed of the prototype's fights: the player's choice, unless something overrides it. Nothing calls this yet.
/// </summary>
internal sealed class BattleSpeedManager(AutoChessProjectManager projectManager, SignalBus signalBus)
{
    private float? m_speedOverride;

    public float GetBattleSpeed() => m_speedOverride ?? projectManager.BattleSpeed;

    public void SetSpeedOverride(float speed)
    {
        m_speedOverride = speed > -1 ? speed : null;
        signalBus.Fire<OnSetBattleSpeedOverrideSignal>();
    }

    public void ResetOverride() => m_speedOverride = null;
}

/// <summary>
/// The hub of the first battle prototype, one to a scene. The round flow does not depend on it. Nothing calls this yet.
/// </summary>
internal sealed class Battle : Component
{
    [Inject]
    private readonly Container m_container = null!;

    public static Battle? Instance => Runtime.Current.Scenes.Find<Battle>();

    /// <summary>The parent of the prototype's health bars.</summary>
    public required Node UIBars { get; init; }
    public BattleSpeedManager SpeedManager => field ??= m_container.Create<BattleSpeedManager>();
    public BattleStage? Stage { get; set; }
    public bool HasStartedBattle { get; set; }
    public bool IsDraggingCharacter { get; set; }
    public int MaxCharacters { get; set; } = 1;
    public Action<bool>? OnBattleEnded { get; set; }

    public void BackToGameScene()
    {
        Stage = null;
        Runtime.Current.Scenes.Load(SceneNames.CITY);
    }

    public void EndBattle(bool isWon)
    {
        if (!isWon)
            BackToGameScene();
        OnBattleEnded?.Invoke(isWon);
    }

    protected override void OnCreate()
    {
        if (Instance != this)
        {
            DestroyComponent();
            return;
        }
        Listen<OnAfterLoadAutoChessScene>(() => HasStartedBattle = false);
        Listen<OnEndLoadingSignal>(() => HasStartedBattle = false);
    }
}
