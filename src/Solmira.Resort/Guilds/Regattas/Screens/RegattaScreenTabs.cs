using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas.Screens;

/// <summary>What one tab of the regatta's screen shows.</summary>
internal abstract class RegattaScreenTabContainer : Component
{
    [Inject]
    protected readonly RegattaManager m_regattaManager = null!;

    [Inject]
    protected readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    protected readonly RegattaPersistence m_persistence = null!;

    [Inject]
    protected readonly IGuildManager m_guildManager = null!;

    public required InternalLoadingView InternalLoadingView { get; init; }

    protected RegattaScreen Screen => m_regattaManager.RegattaScreen;

    /// <summary>The tasks that the player has started, against the limit.</summary>
    protected string TasksProgression => $"{m_persistence.TasksCount}/{m_regattaManager.PlayerTaskLimit}";

    /// <summary>Loads the tab, unless a request of its own is still under way.</summary>
    public virtual void SetEnabled()
    {
        Node.SetActive(true);
        if (!InternalLoadingView.IsShown)
            Load();
    }

    public void SetDisabled() => Node.SetActive(false);

    protected abstract void Load();

    /// <summary>Loads the guild again if one of these players has joined it since it was loaded.</summary>
    protected void LookUpNewcomers(IEnumerable<string> playerIds, Action redraw)
    {
        if (playerIds.Any(id => id != "" && m_guildManager.GetGuildMember(id) is null))
            m_guildManager.GetGuild(m_guildManager.PlayerGuildId, _ => redraw(), null);
    }
}

/// <summary>A tab on the boom. The selected one is golden and stands taller.</summary>
internal sealed class RegattaScreenTabButton : Component
{
    internal required Image m_backgroundImage;

    public required RegattaScreenTabType TabType { get; init; }
    public required RegattaScreenTabContainer Container { get; init; }
    public required Button Button { get; init; }

    public static RegattaScreenTabButton Create(
        RegattaScreenTabType type,
        RegattaScreenTabContainer container,
        string icon
    )
    {
        var face = Kit.Row(Kit.Icon(icon, 54), Kit.Caption($"screen.regatta.tab.{type}")).Gap(Theme.SMALL_GAP);
        var node = Kit.Tappable(out var button, face.Padded(30, 0).AtLeast(230).On("kit/tab-off").Out(out Image tab));
        var tabButton = new RegattaScreenTabButton
        {
            m_backgroundImage = tab,
            TabType = type,
            Container = container,
            Button = button,
        };
        node.Named($"{type}").With(tabButton);
        return tabButton;
    }

    public void SetSelected(bool isSelected)
    {
        m_backgroundImage.Sprite = Art.Get(isSelected ? "kit/tab-on" : "kit/tab-off");
        Node.Tall(isSelected ? 92 : 78);
        if (isSelected)
            Container.SetEnabled();
        else
            Container.SetDisabled();
    }
}
