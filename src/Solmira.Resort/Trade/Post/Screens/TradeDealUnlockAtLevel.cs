using static Solmira.Resort.Trade.Post.Screens.PostKit;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>The card that tells at which level the next slot opens.</summary>
internal sealed class TradeDealUnlockAtLevel : Component
{
    internal required Label m_levelText;

    public static Node Template() =>
        Card(
                Prop("card-next").Pinned(Anchor.Center),
                Kit.Column(
                        Kit.Icon("lock", 84),
                        Kit.Row(Kit.Text(Theme.Small, "word.level"), Kit.Text(Theme.Small, out var level))
                            .Gap(4)
                            .On("kit/tag")
                            .Padded(16, 0)
                            .Tall(42)
                    )
                    .Gap(14)
            )
            .Named("NextSlot")
            .With(new TradeDealUnlockAtLevel { m_levelText = level });

    /// <param name="level">-1 when every slot is open.</param>
    public void SetView(int level)
    {
        m_levelText.Text = $"{level}";
        SetVisible(level != -1);
        Node.MoveToFront();
    }

    public void SetVisible(bool isVisible) => Node.SetActive(isVisible);
}
