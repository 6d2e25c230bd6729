namespace Solmira.Resort.Quests.Hud;

/// <summary>What an arrow of the list tells of the quests beyond it: how many are new, and whether one is finished.</summary>
internal sealed class QuestsOutOfSight
{
    internal readonly Node m_newQuestsNotification;
    internal readonly Label m_notificationText;
    internal readonly Node m_finishedMark;

    private int m_new;
    private bool m_hasFinished;

    /// <param name="side">Of the list, for the names of the marks.</param>
    public QuestsOutOfSight(string side)
    {
        m_newQuestsNotification = Kit.Badge(out m_notificationText).Named($"New {side}").Pinned(Anchor.Right).Hidden();
        m_finishedMark = Kit.Icon("check", 44).Named($"Finished {side}").Pinned(Anchor.Left, 26).Hidden();
    }

    public Node[] Marks => [m_newQuestsNotification, m_finishedMark];

    public void Clear() => (m_new, m_hasFinished) = (0, false);

    public void Add(Quest quest)
    {
        m_new += quest.IsNew ? 1 : 0;
        m_hasFinished |= quest.IsReadyToComplete;
    }

    public void Show()
    {
        m_finishedMark.SetActive(m_hasFinished);
        m_newQuestsNotification.SetActive(m_new > 0);
        if (m_new > 0)
            m_notificationText.Text = $"{m_new}";
    }
}
