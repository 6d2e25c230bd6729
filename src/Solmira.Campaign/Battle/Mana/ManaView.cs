namespace Solmira.Campaign.Battle.Mana;

/// <summary>The mana counter on the shelf.</summary>
internal sealed class ManaView : Component
{
    internal required Label m_text;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    [Inject(ScreenModuleInstaller.CANVAS_ROOT)]
    private readonly Node m_canvasRoot = null!;

    /// <summary>The large drop, where the small ones start and land.</summary>
    public required Node Drop { get; init; }

    /// <summary>Just above the amount, from the centre of the screen.</summary>
    public Vector2 FloatTextPosition => m_canvasRoot.ToLocal(m_text.Node.Position) + new Vector2(-30, 70);

    public static Node Template() =>
        Kit.Stack(
                new Node("Pill")
                    .With(new Image { Sprite = Art.Get("kit/pill"), SpriteScale = 1.35f })
                    .Fill(new Edges(30, 24, 0, 8)),
                Kit.Icon("mana", 136).Pinned(Anchor.Left, 52, 4).Out(out var drop),
                Kit.Text(Theme.Huge with { Color = Theme.Secondary.Light }, out var text)
                    .Wide(96)
                    .Pinned(Anchor.Right, -62, -5)
            )
            .Named("Mana")
            .Sized(216, 124)
            .With(new ManaView { m_text = text, Drop = drop });

    protected override void OnCreate()
    {
        m_text.SetNumber(m_manaManager.CurrentMana);
        Listen<OnUpdateManaSignal>(signal =>
        {
            m_text.SetNumber(signal.CurrentMana);
            m_text.Node.Pop(0.25f, from: 1.45f);
        });
    }
}
