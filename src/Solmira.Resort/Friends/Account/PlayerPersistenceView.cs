using Solmira.Common.Accounts;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Friends.Account;

/// <summary>A save as a suitcase, with a label by which to know it.</summary>
internal sealed class PlayerPersistenceView : Component
{
    internal required Label m_nickname;
    internal required PlayerLevels m_levels;
    internal required Label m_lastSaveDate;
    internal required Label m_lastSaveTime;
    internal required Button m_selectButton;
    internal required Node m_selectedHighlight;
    internal required Node m_checkMark;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private Action? m_onSelect;

    /// <param name="whose">"device" or "cloud".</param>
    public static Node Template(string whose, out PlayerPersistenceView view)
    {
        var label = Kit.Column(
            Kit.PlayerText(Theme.Heading, out var nickname).Wide(300),
            PlayerLevels.Template(out var levels, 104),
            Kit.Text(Theme.Note, "screen.migration.last_save"),
            Kit.Row(Kit.Text(Theme.Subheading, out var date), Kit.Text(Theme.Subheading, out var time)).Gap(14)
        );
        var suitcase = Kit.Stack(
            Kit.Picture("resort/places/account/suitcase-chosen").Out(out var highlight),
            Kit.Picture($"resort/places/account/suitcase-{whose}"),
            Kit.Caption($"screen.migration.{whose}").Pinned(Anchor.Center, 0, 134),
            label.Gap(4).Pinned(Anchor.Center, 0, -56),
            Kit.Icon("check", 104).Pinned(Anchor.TopRight, -50, -90).Out(out var check)
        );
        return Kit.Tappable(out var button, suitcase)
            .With(
                view = new PlayerPersistenceView
                {
                    m_nickname = nickname,
                    m_levels = levels,
                    m_lastSaveDate = date,
                    m_lastSaveTime = time,
                    m_selectButton = button,
                    m_selectedHighlight = highlight,
                    m_checkMark = check,
                }
            );
    }

    public void SetPlayer(PlayerPersistenceData data, Action onSelect)
    {
        m_onSelect = onSelect;
        m_nickname.Text = data.Player?.Nickname ?? "";
        m_levels.Show(m_levelUpManager.ShownLevel(data.PlayerLevel), data.ResortLevel);
        var saved = data.Player?.LastSaveGame ?? default;
        m_lastSaveDate.Text =
            saved == default ? m_i18N.Get("screen.migration.never") : $"{saved.ToLocalTime():d MMM yyyy}";
        m_lastSaveTime.Text = saved == default ? "" : $"{saved.ToLocalTime():t}";
    }

    public void Select(bool selected)
    {
        m_selectedHighlight.SetActive(selected);
        m_checkMark.SetActive(selected);
    }

    protected override void OnCreate() => m_selectButton.Clicked += () => m_onSelect?.Invoke();
}
