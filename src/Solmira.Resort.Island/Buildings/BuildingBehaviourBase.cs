using Solmira.Resort.Buildings.Views;
using Solmira.Resort.UI;

namespace Solmira.Resort.Buildings;

/// <summary>What a tap on a building does. The building gets a new one whenever its state changes.</summary>
internal interface IBuildingBehaviour
{
    /// <param name="position">The point of the world that was tapped.</param>
    void OnViewClick(Vector2 position);

    /// <summary>Acts as if the player had tapped the view, if that takes taps now.</summary>
    void OnExternalViewClick(Vector2 position, BuildingView? buildingView);
}

/// <inheritdoc cref="IBuildingBehaviour"/>
internal abstract class BuildingBehaviourBase : IBuildingBehaviour
{
    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    protected readonly Announcer m_announcer = null!;

    public IBuilding Building { get; set; } = null!;

    public abstract void OnViewClick(Vector2 position);

    /// <summary>Opens the screen of the building's type, if it has one.</summary>
    public virtual void ShowScreen() { }

    public virtual void OnExternalViewClick(Vector2 position, BuildingView? buildingView)
    {
        if (buildingView is null)
            Log.Warning("Trying to access a building behaviour with a null building view.");
        else if (buildingView.CanViewClick())
            OnViewClick(position);
    }

    public virtual void ShowUnlockFeatureFloatText() => m_announcer.Say("word.feature_is_block");
}
