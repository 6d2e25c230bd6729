using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>The label of a button that levels a hero up.</summary>
internal sealed class BattleUnitLevelView : Component
{
    private const string MAX_LEVEL_TEXT = "word.max";
    private const string UPGRADE_TEXT = "word.upgrade";

    internal required Label m_label;
    internal required Button m_button;

    [Inject]
    private readonly BattleUnitLevel m_unitLevel = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>At the highest level the button is left as it is, so that a press can still explain the refusal.</summary>
    public void UpdateLevelButton(string characterKey)
    {
        var isAtMaximum = m_unitLevel.IsUnitOnMaximumLevel(characterKey);
        m_label.Text = m_i18N.Get(isAtMaximum ? MAX_LEVEL_TEXT : UPGRADE_TEXT);
        if (!isAtMaximum)
            m_button.Interactable = true;
    }
}
