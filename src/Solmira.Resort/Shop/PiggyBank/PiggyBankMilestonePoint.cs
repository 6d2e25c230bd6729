namespace Solmira.Resort.Shop.PiggyBank;

/// <summary>A mark on the bank's gauge: its amount, or a tick once that is reached.</summary>
internal sealed class PiggyBankMilestonePoint : Component
{
    internal required Node m_checkmark;
    internal required Label m_valueText;

    public static Node Template() =>
        Kit.Stack(
                Kit.Picture("resort/places/offers/milestone"),
                Kit.Caption(out var value),
                Kit.Icon("check", 54).Out(out var checkmark)
            )
            .Named("Milestone")
            .Pinned(Anchor.Left)
            .With(new PiggyBankMilestonePoint { m_checkmark = checkmark, m_valueText = value });

    public void SetValue(bool isCompleted, int value)
    {
        m_checkmark.SetActive(isCompleted);
        m_valueText.Text = $"{value:N0}";
        m_valueText.Node.SetActive(!isCompleted);
    }
}
