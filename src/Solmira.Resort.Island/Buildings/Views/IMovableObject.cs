using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Views;

/// <summary>A building on the map as edit mode sees it, whether or not it can be moved.</summary>
internal interface IMovableObject
{
    Color RendererColor { get; }

    /// <summary>Always false: only edit mode itself knows.</summary>
    bool IsInBuyMode { get; }

    /// <summary>Whether the pointer is down on it while it is lifted.</summary>
    bool IsCarried { get; }

    /// <summary>Whether it may stand where it is now.</summary>
    bool CanPlace { get; }
    IsoTile IsoTile { get; }
    Vector2 Position { get; set; }
    float Rotation { get; set; }
    Node Node { get; }

    /// <summary>Null for a fixed object.</summary>
    IBuilding? Building { get; }
    Action<IMovableObject>? OnPlaceSuccess { get; }

    /// <summary>Hears how a placement has ended. An error is a refusal; a failure without one is a cancelled move.</summary>
    void OnPlace(bool success, bool error);

    /// <summary>Lifts it.</summary>
    /// <param name="callbackBuyingByIAP">Starts the purchase of a copy that costs real money.</param>
    void EnterEditMode(bool isBuying, IShopItem? shopItem, Action? callbackBuyingByIAP, bool resetHiddenBuildings);

    /// <summary>Each is called at most once.</summary>
    void SetCallbacks(Action<IMovableObject>? onSuccess, Action? onFail);

    /// <summary>Jumps to the pointer, or snaps again where it is.</summary>
    void ChangePosition(
        bool continuousMoviment = false,
        bool isInEditMode = true,
        CameraTweenSpeed speed = CameraTweenSpeed.Medium,
        bool useMousePosition = true,
        bool isEndPosition = false
    );

    /// <summary>Gives back the arrows that it carries, which must not be destroyed with it.</summary>
    void RollbackCanvasToScreen();

    void NotifyRemovalToListeners();

    void OnBuildingFlipped();

    void OnPlaceCancelled();

    void SaveDefaultShadersAndMaterials();

    void ResetShadersAndMaterials();

    void InitializeBuildingView(BuildingView buildingView);

    void InitializeRenderers();

    /// <param name="shader">Null keeps the look that it has.</param>
    void SetMaterialColor(Color color, Look? shader = null);

    void SetBuildingLockedColor();
}

/// <summary>A component below a movable object that wants to know when the object is replaced by a placed one.</summary>
internal interface IMovableObjectActionListener
{
    void OnRemove();
}

/// <summary>It has come to another cell, or has been put down or back.</summary>
internal sealed record OnObjectHasMoved(IMovableObject MovableObject);
