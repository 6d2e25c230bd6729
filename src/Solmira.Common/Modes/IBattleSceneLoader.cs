namespace Solmira.Common.Modes;

/// <summary>The way into the battle mode, for code that may not know it.</summary>
public interface IBattleSceneLoader
{
    /// <summary>Starts the battle scene afresh, on its map.</summary>
    void LoadBattleScene();
}
