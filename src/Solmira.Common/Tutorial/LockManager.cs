using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.Tutorial;

/// <summary>Screens that a tutorial holds back. They are tested bitwise, and some are made of others.</summary>
internal enum LockShowScreenTypes
{
    None = 0,
    LevelUp = 1,
    ForcedDialog = 2,
    LootBox = 4,
    BuyMissingItem = 5,
    ResortLevelUp = 6,
    Helper = 7,
    Everything = Helper,
}

/// <summary>The input lock. While it is on, the pointer reaches only what has been moved to a tutorial layer.</summary>
internal sealed class LockManager(SignalBus signalBus) : IInputLock
{
    private readonly List<LockedGameObject> m_lockedGameObjects = [];

    public bool IsClickBlocked { get; private set; }
    public LockShowScreenTypes LockedScreenTypes { get; set; }

    public void Lock()
    {
        IsClickBlocked = true;
        signalBus.Fire<OnTutorialLockSignal>();
    }

    public void Unlock()
    {
        IsClickBlocked = false;
        signalBus.Fire<OnTutorialUnlockSignal>();
    }

    public void SetScreensLocked(LockShowScreenTypes types) => LockedScreenTypes = types;

    public void AllowClickOnGameObjects(IEnumerable<Node> objects, bool forceTutorialUI = false)
    {
        foreach (var node in objects)
            ChangeLayerToTutorial(
                node,
                forceTutorialUI || node.FindInParents<Canvas>() is not null
                    ? NodeLayers.TUTORIAL_UI
                    : NodeLayers.TUTORIAL_WORLD
            );
    }

    /// <summary>Moves a node and all below it.</summary>
    public void ChangeLayerToTutorial(Node? node, string layer)
    {
        if (!node.Exists())
            return;
        foreach (var part in node.Descendants().Prepend(node))
        {
            AddObjectToAllowedList(part, part.Layer);
            part.Layer = layer;
        }
    }

    /// <summary>Has a node put on a layer when the step's permissions end.</summary>
    public void AddObjectToAllowedList(Node node, string layer) => m_lockedGameObjects.Add(new(layer, node));

    /// <summary>Takes back every permission; the latest first, so that a node allowed twice ends where it began.</summary>
    public void DisallowClickOnGameObject()
    {
        Restore(static _ => true);
        m_lockedGameObjects.Clear();
    }

    public void DisallowClickOnSpecificGameObject(Node node) => Restore(part => part.IsWithin(node));

    private void Restore(Predicate<Node> which)
    {
        foreach (var (oldLayer, node) in Enumerable.Reverse(m_lockedGameObjects))
            if (node.Exists() && which(node))
                node.Layer = oldLayer;
    }

    private readonly record struct LockedGameObject(string OldLayer, Node GameObject);
}
