using Solmira.Common.Hud;

namespace Solmira.Resort.UI.Widgets;

/// <summary>A widget of the player's own resort, which comes to life when that has loaded. In a visit it never does.</summary>
internal abstract class HUDWidget : HUDBase, IOnLoadComplete
{
    protected bool IsWired { get; private set; }

    public void OnLoadComplete()
    {
        if (IsWired)
            return;
        IsWired = true;
        Wire();
    }

    /// <summary>Runs once.</summary>
    protected abstract void Wire();
}
