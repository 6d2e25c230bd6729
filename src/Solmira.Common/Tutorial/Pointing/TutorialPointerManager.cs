namespace Solmira.Common.Tutorial.Pointing;

internal interface ITutorialPointerManager
{
    /// <summary>A pointer that is not being shown.</summary>
    TutorialPointer GetTutorialPointer();

    void DisableAllPointers();
}

/// <summary>The pool of a scene's pointers.</summary>
internal sealed class TutorialPointerManager(Node tutorialCanvas) : ITutorialPointerManager
{
    private readonly List<TutorialPointer> m_tutorialPointers = [];

    public TutorialPointer GetTutorialPointer()
    {
        if (m_tutorialPointers.Find(pointer => !pointer.Node.IsActiveSelf) is { } free)
            return free;
        m_tutorialPointers.Add(tutorialCanvas.Spawn<TutorialPointer>(TutorialPointer.Template()));
        return m_tutorialPointers[^1];
    }

    public void DisableAllPointers() => m_tutorialPointers.ForEach(pointer => pointer.HidePointer());
}
