using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Resort.UI;

/// <summary>Keeps what loading has to tell the player until no screen and no lesson is in the way.</summary>
internal sealed class MessageQueueManager
{
    [Inject]
    private readonly GenericScreenController.Factory m_genericScreenDataFactory = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private readonly Queue<MessageData> m_messages = [];

    /// <summary>Both texts are already localised.</summary>
    public void EnqueueMessage(string? title, string? message)
    {
        if (title is not null && message is not null)
            m_messages.Enqueue(new(title, message));
    }

    /// <summary>Shows the notices one by one, and ends with the last.</summary>
    public IEnumerator<Wait> DequeueMessages()
    {
        while (m_messages.Count > 0)
        {
            if (m_screenManager.ScreenStackCount == 0 && !m_tutorialManager.HasActiveTutorial)
            {
                var (title, message) = m_messages.Dequeue();
                ShowGenericScreen(title, message);
            }
            yield return Wait.Frame;
        }
    }

    public void ShowGenericScreen(string title, string message) =>
        m_screenManager
            .GetScreen<GenericScreen>()
            .Show(m_genericScreenDataFactory.Create(new(null, null, title, message, UseLocalizedText: false)));

    private readonly record struct MessageData(string Title, string Message);
}
