namespace Solmira.Resort.UI.Widgets;

/// <summary>A number that ticks to each new amount.</summary>
/// <param name="owner">Whose only tween this is.</param>
/// <param name="write">Shows the number as it is just now.</param>
internal sealed class RunningNumber(Component owner, Action<int> write)
{
    private const float SECONDS = 0.4f;

    private int m_target;
    private int m_shown;

    public void Jump(int amount)
    {
        owner.KillTweens();
        Show(m_target = amount);
    }

    /// <returns>Whether the amount is a new one.</returns>
    public bool RunTo(int amount)
    {
        if (amount == m_target)
            return false;
        m_target = amount;
        owner.KillTweens();
        var from = m_shown;
        Tween
            .Value(0, 1, SECONDS, share => Show((int)double.Lerp(from, m_target, share)))
            .Ease(Ease.OutQuad)
            .Unscaled()
            .For(owner)
            .OnComplete(() => Show(m_target));
        return true;
    }

    private void Show(int number) => write(m_shown = number);
}
