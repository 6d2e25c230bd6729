using Solmira.Common.Modes;

namespace Solmira.Campaign.Battle.Rounds;

internal sealed record OnAfterLoadAutoChessScene;

internal sealed record BattleSettingsData(List<float> BattleSpeeds, bool IsAutoUltimate);

/// <summary>The way into the battle scene, from anywhere and from itself. It lasts for the whole run.</summary>
internal sealed class AutoChessProjectManager : IBattleSceneLoader
{
    public const string AUTO_CHESS_SCENE = SceneNames.BATTLE;

    private readonly SignalBus m_signalBus;
    private readonly SceneManager m_scenes = Runtime.Current.Scenes;
    private BattleSettingsData? m_battleSettings;
    private SceneLoad? m_load;

    public AutoChessProjectManager(SignalBus signalBus)
    {
        m_signalBus = signalBus;
        m_scenes.SceneLoaded += OnSceneLoaded;
    }

    public float BattleSpeed { get; set; } = 1;
    public BattleStage? CurrentStage { get; set; }

    /// <summary>Whether the active scene is one that <see cref="LoadBattleScene"/> loaded.</summary>
    public bool IsOnAutoChessScene { get; private set; }

    public void InitData() => m_battleSettings = new BattleSettingsData([0.1f, 0.5f, 1, 1.5f, 2], IsAutoUltimate: true);

    public BattleSettingsData? GetBattleSettings() => m_battleSettings;

    public void LoadBattleScene()
    {
        m_load = m_scenes.Load(AUTO_CHESS_SCENE);
        if (m_load.Error is { } error)
            Log.Error($"AutoChessProjectManager.LoadScene: Fail loading battle scene: \n{error.Message}");
    }

    private void OnSceneLoaded(Scene scene)
    {
        IsOnAutoChessScene = scene.Name == AUTO_CHESS_SCENE && m_load is { IsDone: false };
        if (IsOnAutoChessScene)
            m_signalBus.Fire<OnAfterLoadAutoChessScene>();
    }
}

/// <summary>What the battle mode keeps across scenes.</summary>
internal sealed class AutoChessProjectInstaller : IInstaller
{
    public void InstallBindings(Container container) =>
        container.Bind<AutoChessProjectManager>().As<IBattleSceneLoader>();
}
