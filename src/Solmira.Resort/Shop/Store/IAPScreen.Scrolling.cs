namespace Solmira.Resort.Shop.Store;

// The tabs follow the list and lead it. Panels come, go and change their width, so they are measured when asked for.
internal sealed partial class IAPScreen
{
    private const float SCROLL_SECONDS = 0.333f;
    private const float TAB_SCROLL_SECONDS = 0.1f;

    internal required ScrollView m_groupsScroll;
    internal required ScrollView m_tabsScroll;

    private bool m_canAutoSelectTabs = true;

    /// <summary>Where the list stood when its tab was last chosen; null while no tab is.</summary>
    private float? m_followedPosition;

    public void ScrollToOffers() => ScrollToGroup(OFFER_GROUP_KEY);

    /// <summary>Whoever comes from a purse comes for its mark, if that tells of a gift, and else for the group.</summary>
    public void ScrollToGiftOr(string groupId)
    {
        if (m_spawnedTabs.FindIndex(tab => tab.HasNotification) is >= 0 and var gift)
            ScrollToItem(m_inappGroups[gift].GroupParent);
        else
            ScrollToGroup(groupId);
    }

    /// <summary>Stays where it is when the store has no such group.</summary>
    public void ScrollToGroup(string groupId)
    {
        if (m_inappGroups.Find(group => group.GroupID == groupId) is { } group)
            ScrollToItem(group.GroupParent);
    }

    public void ScrollToItem(IAPScreenPanel target)
    {
        Layout.Rebuild(m_groupsScroll.Node);
        var index = m_inappGroups.FindIndex(group => group.GroupParent == target);
        var position = GetNormalizedPositionForTarget(index);
        m_spawnedTabs[index].SetState(true);
        m_canAutoSelectTabs = false;
        Glide(m_groupsScroll, position, SCROLL_SECONDS)
            .Ease(Ease.InOutCirc)
            .OnComplete(() => (m_followedPosition, m_canAutoSelectTabs) = (m_groupsScroll.NormalizedPosition, true));
    }

    protected override void OnDisable() => StopGliding();

    protected override void OnLateUpdate()
    {
        var position = m_groupsScroll.NormalizedPosition;
        if (!m_canAutoSelectTabs || position == m_followedPosition || m_inappGroups is [])
            return;
        if (m_followedPosition is null)
            Layout.Rebuild(m_groupsScroll.Node);
        m_followedPosition = position;
        var index = 0;
        while (index < m_inappGroups.Count - 1 && position >= SpanOf(index).Right)
            index++;
        if (m_spawnedTabs[index].ToggleStatus)
            return;
        m_spawnedTabs[index].SetState(true);
        Glide(m_tabsScroll, GetNormalizedPositionForTarget(index), TAB_SCROLL_SECONDS).Ease(Ease.Linear);
    }

    private static Tween Glide(ScrollView view, float position, float seconds)
    {
        view.KillTweens();
        return Tween
            .Value(view.NormalizedPosition, position, seconds, value => view.NormalizedPosition = value)
            .Unscaled()
            .For(view);
    }

    private void StopGliding()
    {
        m_groupsScroll.KillTweens();
        m_canAutoSelectTabs = true;
    }

    /// <summary>A panel's edges, as shares of the whole list.</summary>
    private (float Left, float Right) SpanOf(int index)
    {
        var widths = m_inappGroups.ConvertAll(group =>
            (group.GroupParent.Node.Size.X + PANEL_GAP) / m_packagesContainer.Size.X
        );
        var left = widths.Take(index).Sum();
        return (left, left + widths[index]);
    }

    /// <summary>The panel's centre, or the nearest position that shows its left edge and as much of it as fits.</summary>
    private float GetNormalizedPositionForTarget(int index)
    {
        var hidden = 1 - m_groupsScroll.Node.Size.X / m_packagesContainer.Size.X;
        if (index == 0 || hidden <= 0)
            return 0;
        if (index == m_inappGroups.Count - 1)
            return 1;
        var (left, right) = SpanOf(index);
        return MathF.Min(MathF.Max((left + right) / 2, 1 - (1 - right) / hidden), left / hidden);
    }
}
