using Solmira.Hosting;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Game.Tests.Resort.Buildings;

/// <summary>A new resort, with the words that the tests of buildings share.</summary>
public abstract class BuildingTestBase : IDisposable
{
    protected const string RECEPTION = "resort_reception";
    protected const string COINS = "soft_currency";
    protected const string GEMS = "hard_currency";
    protected const string UPGRADE = "UpgradeBuildingScreen/Upgrade";

    private GameDriver? m_game;

    /// <summary>Started when it is first used, so that a test can prepare its server.</summary>
    protected GameDriver Game => m_game ??= GameDriver.InResort(Launch);
    protected virtual LaunchOptions? Launch => null;
    protected int Xp => Game.Resolve<PlayerManager>().CurrentXp;
    protected int Appeal => Game.Resolve<ResortLevelManager>().CurrentAppealXp;
    protected int OpenScreens => Game.Resolve<ScreenManager>().ScreenStackCount;
    protected bool IsButtonGreen => Game.Find<UpgradeBuildingScreen>().UpgradeButtonIsActive;

    public virtual void Dispose()
    {
        m_game?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Levels so high that no building's experience or appeal brings the next.</summary>
    protected void ReachLevel()
    {
        Game.Resolve<PlayerManager>().DebugPlayerLevelUp(15);
        Game.Resolve<ResortLevelManager>().DebugSetResortLevel(3);
        CloseScreens();
    }

    /// <summary>Has them stand, at a level that unlocks most of their products.</summary>
    protected void Build(params string[] producers)
    {
        ReachLevel();
        Game.BuildProducers(producers);
        CloseScreens();
    }

    protected void CloseScreens()
    {
        Game.Resolve<ScreenManager>().CloseAllScreens();
        Game.Wait(1);
    }

    /// <summary>Makes that exactly what the player has.</summary>
    protected void Own(string item, int amount) => Game.SetAmount(item, amount);

    protected string LookOf(string modelKey) => Game.ViewOf(modelKey).RendererParent.Children[0].Name;

    protected bool HasRibbon(string modelKey) =>
        Game.ViewOf(modelKey).Node.FindInChildren<BuildingScissor>() is not null;

    protected bool IsGrey(string modelKey) => Game.ViewOf(modelKey).SpriteRenderer!.Color.R == 0;

    /// <summary>Taps a ruin and pays for its next stage.</summary>
    protected void Restore(string modelKey)
    {
        Game.TapBuilding(modelKey);
        Game.Tap(UPGRADE);
        Game.Wait(1);
    }
}
