using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Shop;

internal sealed partial class CharacterShopItemView
{
    public static Node Template(PlayerBattleUnitData hero)
    {
        var tween = UltimateTween();
        var card = Kit.Card(out var face).With(tween);
        face.ShowCost(0);
        face.Price.Add(Kit.Tag("word.max").Pinned(Anchor.Center, 36, -12).Hidden().Out(out var maximum));
        card.Add(
            UltimateSkillBarView.Template(out var ultimateBar).Sized(156, 28).Pinned(Anchor.Top, 0, 3).Hidden(),
            UnitMergeView.Sign().Pinned(Anchor.TopRight, -16, -14).Out(out var sign)
        );

        var body = Kit.Stack(Kit.Highlight().Hidden().Out(out var highlight), card).Named("Body").Fill();
        return Kit.Stack(
                body,
                DraggableCharacterShopItem
                    .Template(hero, face.Portrait, out var spineView)
                    .Fill()
                    .With(new Button { Interactable = false }, new PressScale(body))
                    .Out(out Button buy)
                    .Out(out DraggableCharacterShopItem draggable),
                UnitMergeView
                    .Template(hero, sign)
                    .Fill()
                    .With(new Button(), new PressScale(body))
                    .Out(out Button upgrade)
                    .Out(out UnitMergeView mergeView)
            )
            .Named($"Card {hero.Key}")
            .Sized(card.Size.X, card.Size.Y)
            .With(
                new CharacterShopItemView
                {
                    BattleUnitData = hero,
                    BuyButton = buy,
                    UpgradeButton = upgrade,
                    DraggableObject = draggable,
                    m_face = face,
                    m_body = body,
                    m_spineView = spineView,
                    m_maximum = maximum,
                    m_selectedToBuyHighlight = highlight,
                    m_mergeView = mergeView,
                    m_ultimateBar = ultimateBar,
                    m_ultimateTween = tween,
                }
            );
    }

    private static EasyTweenScaleComponent UltimateTween() =>
        new()
        {
            IsPlayOnAwake = false,
            Data =
            {
                StartScale = Vector2.One,
                EndScale = new Vector2(1.1f),
                Base =
                {
                    Duration = 0.2f,
                    SetStartValue = true,
                    Ease = Ease.OutQuad,
                    Loop = true,
                    Loops = 4,
                    LoopType = LoopType.BackAndForth,
                    UnscaledTime = true,
                },
            },
        };
}
