using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Spells;

namespace Solmira.Game.Tests.Campaign.Battle.Shop;

public sealed class ShopTests : IDisposable
{
    private static readonly Int2 s_offTheBoard = new(1200, 300);

    private readonly GameDriver m_game = new();

    private BattleManaManager Mana => m_game.Resolve<BattleManaManager>();
    private UnitSelectionManager Selection => m_game.Resolve<UnitSelectionManager>();
    private UnitStatusInfoView Info => m_game.Resolve<UnitStatusInfoView>();
    private bool CanStart =>
        m_game.Runtime.Scenes.Active.Root.FindChild("Ready") is { IsActive: true } ready
        && ready.Get<Button>().Interactable;
    private List<Int2> Glowing =>
        [.. m_game.Grid.AllNodes.Where(cell => cell.IsHighlighted).Select(cell => cell.Index)];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ACardAndAGlowingCellBuyAHero()
    {
        Prepare(mana: 5);
        Assert.False(CanStart);

        m_game.Tap("Card glof");
        Assert.Equal(19, Glowing.Count);
        Assert.All(Glowing, cell => Assert.True(cell.X < 4 && cell != new Int2(0, 4)));

        m_game.Tap("Cell 2,2");
        AssertStands("glof", 2, 2);
        Assert.Equal(("2", 3), (m_game.Resolve<ManaView>().m_text.Text, Mana.ManaSpent));
        Assert.True(CanStart);

        m_game.Tap("Card glof");
        Assert.Equal([new Int2(2, 2)], Glowing);
        m_game.Tap("Cell 1,0");
        Assert.Single(m_game.Units.Allies);
        Assert.Empty(Glowing);
        Assert.False(Info.Node.IsActive);
    }

    [Theory]
    [InlineData(5, "Cell 4,0", true, "Place heroes on your own side!")]
    [InlineData(5, "Cell 4,0", false, "Place heroes on your own side!")]
    [InlineData(5, "Cell 0,4", true, "That cell is taken!")]
    [InlineData(5, "Cell 0,4", false, "Something is in the way!")]
    [InlineData(2, "Cell 2,2", true, "Not enough mana")]
    public void ARefusedPurchaseOnlySaysWhy(int mana, string cell, bool isDragged, string refusal)
    {
        Prepare(mana);
        if (isDragged)
            m_game.Drag("Card glof", cell);
        else
        {
            m_game.Tap("Card glof");
            m_game.Tap(cell);
        }

        m_game.Until(refusal, timeout: 1);
        Assert.Empty(m_game.Units.Allies);
        Assert.Equal(mana, Mana.CurrentMana);

        Mana.AddMana(3);
        m_game.Drag("Card glof", "Cell 1,1");
        AssertStands("glof", 1, 1);
    }

    [Fact]
    public void ACardSaysThatItsHeroCannotJoinAFight()
    {
        const string REFUSAL = "You can't place this hero now!";
        Prepare(mana: 3);
        m_game.Drag("Card glof", "Cell 1,1");
        m_game.Ready();
        m_game.Tap(m_game.See().Find("Card fenna/Buy")!.Point);
        Assert.True(m_game.Sees(REFUSAL));

        m_game.Wait(4);
        Assert.False(m_game.Sees(REFUSAL));
        m_game.Drag(m_game.See().Find("Card fenna/Buy")!.Point, "Cell 5,0");
        Assert.True(m_game.Sees(REFUSAL));
    }

    [Fact]
    public void EscapeLeavesTheCardThenTheAimedSpellAndOnlyThenPauses()
    {
        Prepare(mana: 3);
        m_game.UnlockSpells("fireball");
        m_game.Drag("Card glof", "Cell 1,1");
        m_game.Tap("Card fenna");
        Assert.Empty(Escape());
        Assert.Equal((null, false), (Selection.CurrentSelectedUnit, Info.Node.IsActive));

        m_game.Ready();
        m_game.Find<PlayerSkillUIItem>().ForceLoadFinish();
        m_game.Tap("Spell fireball");
        Assert.Empty(Escape());
        Assert.Equal(PlayerSkillUIItem.State.Interactable, m_game.Find<PlayerSkillUIItem>().CurrentState);
        Assert.Single(Escape());

        string[] Escape()
        {
            m_game.Key(Key.Escape);
            m_game.Wait(0.5);
            return m_game.OpenScreens;
        }
    }

    [Theory]
    [InlineData("Cell 5,0", "Place heroes on your own side!")]
    [InlineData("Cell 0,4", "Something is in the way!")]
    public void AHeroWhoCannotBeMovedThereSaysWhy(string cell, string refusal)
    {
        Prepare(mana: 3);
        m_game.Drag("Card glof", "Cell 1,1");
        m_game.Drag("Cell 1,1", cell);
        m_game.Until(refusal, timeout: 1);
        AssertStands("glof", 1, 1);
    }

    [Fact]
    public void DraggedOntoItsHeroACardOffersAStar()
    {
        Prepare(mana: 8);
        m_game.Drag("Card glof", "Cell 1,1");
        m_game.Drag("Card glof", "Cell 1,1");
        m_game.Tap("Enhance");

        Assert.Equal(2, m_game.Unit("glof").CurrentMergeStatsData.MergeLevel);
    }

    [Fact]
    public void ACardThatIsTooDearSaysSoWhenItIsPicked()
    {
        Prepare(mana: 2);
        m_game.Tap("Card glof");
        m_game.Until("Not enough mana", timeout: 1);

        m_game.Wait(3);
        m_game.Press("Card glof");
        m_game.MoveTo("Cell 5,2");
        m_game.Until("Not enough mana", timeout: 1);
        Assert.Empty(Glowing);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverPutsAHeroOntoABombLearnsThatItDoesNotCount(bool isMoved)
    {
        const string HINT = "A bomb only minds those who walk onto it";
        Prepare(mana: 3, modifier: "Bomb");
        m_game.Drag("Card glof", isMoved ? "Cell 2,2" : "Cell 0,4");
        Assert.Equal(!isMoved, m_game.Sees(HINT));

        if (isMoved)
            m_game.Drag("Cell 2,2", "Cell 0,4");
        m_game.Until(HINT, timeout: 1);
    }

    [Theory]
    [InlineData("EnergyBoost", "Energy Spark")]
    [InlineData("TeleportOrigin_A", "Teleport")]
    public void ATapTellsWhatLiesOnACellUntilTheNextOne(string modifier, string name)
    {
        Prepare(mana: 3, modifier);
        m_game.Tap("Cell 0,4");
        Assert.Equal(name, Info.m_titleText.Text);
        Assert.True(Info.Node.IsActive);
        m_game.Tap("Cell 0,4");
        Assert.False(Info.Node.IsActive);

        m_game.Tap("Cell 0,4");
        m_game.Tap("Card glof");
        Assert.Equal("Glof", Info.m_titleText.Text);
        Assert.All(Info.m_unitParts, part => Assert.True(part.IsActive));
    }

    [Fact]
    public void BuyingAHeroClosesWhatWasSaidOfACell()
    {
        Prepare(mana: 3, "EnergyBoost");
        m_game.Tap("Cell 0,4");
        m_game.Drag("Card glof", "Cell 2,2");
        Assert.False(Info.Node.IsActive);
    }

    [Fact]
    public void EnhancingCostsEachNextPriceUpToTheLastStar()
    {
        Prepare(mana: 12);
        var card = m_game.Resolve<BattleShopCharacterHUD>().CurrentCharacterList["glof"];
        m_game.Drag("Card glof", "Cell 2,2");
        Assert.True(card.m_mergeView.m_updateSign.IsActive);

        m_game.Tap("Cell 2,2");
        var (now, next) = (
            m_game.Unit("glof").CurrentMergeStatsData,
            m_game.Units.GetNextMergeStats(m_game.Unit("glof"))!
        );
        Assert.Equal($"{now.Health}+{next.Health - now.Health}", Info.m_healthStatsText.PlainText);
        m_game.Tap("Enhance");
        Assert.Equal((5, 2), (Mana.CurrentMana, card.m_face.Marks.Value));
        Assert.Matches("^<color=#[0-9A-F]{8}>6</color>$", card.m_face.Cost.Text);
        Assert.False(card.m_mergeView.m_updateSign.IsActive);

        m_game.Wait(0.5);
        m_game.Tap("Enhance");
        m_game.Until("Not enough mana", timeout: 1);
        Mana.AddMana(11);
        m_game.Wait(0.5);
        m_game.Tap("Enhance");
        Assert.Equal((10, 3), (Mana.CurrentMana, m_game.Unit("glof").CurrentMergeStatsData.MergeLevel));
        Assert.True(card.m_maximum.IsActive);
        Assert.False(Info.UpgradeUnitButton.Node.IsActive);
        Assert.False(card.m_mergeView.m_updateSign.IsActive);
    }

    [Fact]
    public void ADoubleClickOnEnhanceBuysOneStar()
    {
        Prepare(mana: 20);
        m_game.Buy("glof", 2, 2);
        m_game.Tap("Card glof");

        m_game.Tap("Enhance");
        m_game.Tap("Enhance");

        Assert.Equal(13, Mana.CurrentMana);
    }

    [Fact]
    public void DraggingMovesAndSwapsHeroesButNeverOntoTheEnemysHalfOrARock()
    {
        Prepare(mana: 6);
        m_game.Buy("glof", 2, 2);
        m_game.Buy("fenna", 0, 0);

        m_game.Drag("Cell 2,2", "Cell 3,3");
        AssertStands("glof", 3, 3);
        m_game.Tap("Cell 3,3");
        m_game.Drag("Cell 3,3", "Cell 0,0");
        AssertStands("glof", 0, 0);
        AssertStands("fenna", 3, 3);
        Assert.Equal([new Int2(0, 0)], Glowing);

        m_game.Press("Cell 3,3");
        foreach (
            var (cell, takesHer) in new[]
            {
                ("Cell 0,0", true),
                ("Cell 1,1", true),
                ("Cell 6,2", false),
                ("Cell 0,4", false),
            }
        )
        {
            m_game.MoveTo(cell);
            Assert.Equal(takesHer, m_game.Grid.AllNodes.Single(node => node.IsHighlighted).m_glow.Look is null);
        }
        m_game.Release();
        foreach (var cell in new[] { "Cell 4,0", "Cell 6,2" })
            m_game.Drag("Cell 3,3", cell);
        AssertStands("fenna", 3, 3);

        m_game.Ready();
        Assert.Equal(new Int2(3, 3), m_game.Unit("fenna").InitialGridNode!.Index);
        Assert.True(
            Vector2.Distance(m_game.Grid.FindNode(new(3, 3))!.WorldPosition, m_game.Unit("fenna").Node.Position) < 5
        );
    }

    [Theory]
    [InlineData("1", false, 7)]
    [InlineData("1", true, 7)]
    [InlineData("0.5", true, 4)]
    [InlineData("0.35", false, 2)]
    public void SellingReturnsWhatWasPaidLessThePenalty(string penalty, bool usesZone, int refund)
    {
        m_game.Server.Options.RemoteSettings[BattleManaManager.SELL_PENALTY_KEY] = penalty;
        Prepare(mana: 7);
        m_game.Buy("glof", 2, 2);
        m_game.Tap("Card glof");
        m_game.Tap("Enhance");

        m_game.Press("Cell 2,2");
        m_game.MoveTo(s_offTheBoard);
        if (usesZone)
            m_game.MoveTo("Sell zone");
        Assert.Equal(usesZone, m_game.Resolve<BattleShopManager>().IsOnSellZone);
        Assert.True(m_game.Sees($"+{refund}"));
        m_game.Release();

        Assert.Equal((refund, 7 - refund), (Mana.CurrentMana, Mana.ManaSpent));
        Assert.Empty(m_game.Units.Allies);
        Assert.Empty(Glowing);
        Assert.False(CanStart || Info.Node.IsActive || m_game.Sees("Sell zone"));
        Assert.False(m_game.Resolve<BattleShopManager>().IsOnSellZone);
    }

    [Theory]
    [InlineData("stage_fp_03", false, false)]
    [InlineData("stage_fp_01", true, false)]
    [InlineData("no_such_stage", false, true)]
    public void SellingWaitsForItsStageAndForTheTutorial(string gate, bool isLocked, bool sells)
    {
        m_game.Server.Options.RemoteSettings[BattleShopManager.BLOCK_SELL_PANEL_UNTIL_STAGE] = gate;
        Prepare(mana: 3);
        m_game.Resolve<BattleShopManager>().IsSellLocked = isLocked;
        m_game.Buy("glof", 2, 2);

        m_game.Press("Cell 2,2");
        m_game.MoveTo(s_offTheBoard);
        Assert.Equal(sells, m_game.Sees("Sell zone"));
        m_game.Release();

        Assert.Equal(sells ? 3 : 0, Mana.CurrentMana);
        if (!sells)
            AssertStands("glof", 2, 2);
    }

    [Fact]
    public void LosingFocusEndsADragAsIfItHadNotBegun()
    {
        Prepare(mana: 6);
        m_game.Drag("Card glof", "Cell 2,2");

        foreach (var handle in new[] { "Cell 2,2", "Card fenna" })
        {
            m_game.Press(handle);
            m_game.MoveTo("Cell 1,0");
            m_game.SetFocus(false);
            m_game.SetFocus(true);
            m_game.Release();

            AssertStands("glof", 2, 2);
            Assert.Single(m_game.Units.Allies);
            Assert.Empty(Glowing);
            Assert.True(CanStart);
            Assert.False(m_game.Sees("Sell zone"));
        }
        m_game.Buy("fenna", 1, 0);
        AssertStands("fenna", 1, 0);
    }

    [Fact]
    public void TapsSelectAndDeselectOnlyWhileARoundIsPrepared()
    {
        Prepare(mana: 6);
        m_game.Drag("Card glof", "Cell 2,2");

        m_game.Tap("Cell 6,2");
        Assert.Equal(
            ("grunt", true, false),
            (Selection.CurrentSelectedUnit, Info.Node.IsActive, Info.m_specialSkillGroup.Group.IsActive)
        );
        m_game.Tap("Cell 2,2");
        Assert.Equal(("glof", true), (Selection.CurrentSelectedUnit, Info.m_specialSkillGroup.Group.IsActive));
        m_game.Tap("Cell 2,2");
        Assert.Null(Selection.CurrentSelectedUnit);
        m_game.Tap("Card fenna");
        m_game.Tap(s_offTheBoard);
        Assert.Null(Selection.CurrentSelectedUnit);

        m_game.Tap("Card fenna");
        m_game.Ready();
        m_game.Tap(m_game.Unit("glof"));
        m_game.Drag(m_game.Unit("glof"), s_offTheBoard);
        Assert.Null(Selection.CurrentSelectedUnit);
        Assert.Single(m_game.Units.Allies);
        Assert.Equal(
            ["glof"],
            m_game
                .Resolve<BattleShopCharacterHUD>()
                .CurrentCharacterList.Where(card => card.Value.m_ultimateBar.Node.IsActive)
                .Select(card => card.Key)
        );
    }

    [Fact]
    public void NoHerosBoxIsSoTallThatItReachesThePauseButton()
    {
        Prepare(mana: 6);
        var pause = m_game.Runtime.Scenes.Active.Root.FindChild("Pause")!;

        foreach (var (index, hero) in m_game.Units.AllyUnitDatas.Index())
        {
            m_game.Spawn(new Piece(hero.Key, index % 4, 1 + index / 4));
            Selection.SelectCharacter(m_game.Unit(hero.Key));
            m_game.Wait(0.3);
            Assert.True(Info.UpgradeUnitButton.Node.IsActive);
            Assert.InRange(Info.Node.WorldRect.Max.Y, 0, pause.WorldRect.Min.Y);
        }
    }

    [Fact]
    public void AHeroOfTheFirstRoundIsEnhancedMovedAndSoldInTheSecond()
    {
        m_game.Load();
        m_game.StartStage("stage_fp_01");
        m_game.UntilPreparation();
        m_game.Buy("glof", 3, 2);
        var left = Mana.CurrentMana;
        m_game.Ready();
        m_game.FinishRound();
        m_game.UntilPreparation();
        var glof = m_game.Unit("glof");
        var body = glof.m_touchArea;
        var mana = Mana.CurrentMana;
        Assert.Equal(left + m_game.Battle.CurrentStage.BattleRounds[1].Mana, mana);

        m_game.Drag(body, "Cell 1,3");
        AssertStands("glof", 1, 3);
        m_game.Tap(body);
        m_game.Tap("Enhance");
        Assert.Equal((mana - 4, 2), (Mana.CurrentMana, glof.CurrentMergeStatsData.MergeLevel));

        m_game.Drag("Cell 1,3", s_offTheBoard);
        Assert.Equal(mana + 3, Mana.CurrentMana);
        Assert.False(CanStart);
    }

    private void Prepare(int mana, string modifier = "Rock")
    {
        m_game.Load();
        m_game.SetDeck("glof", "fenna");
        m_game.SetUpFight(new FightPlan([], [new("grunt", 6, 2)]) { Mana = mana, Modifiers = [new(modifier, 0, 4)] });
        m_game.Wait(1.5);
    }

    private void AssertStands(string hero, int x, int y)
    {
        var (unit, cell) = (m_game.Unit(hero), m_game.Grid.FindNode(new Int2(x, y))!);
        Assert.Same(unit, cell.NodeUnit);
        Assert.True(Vector2.Distance(cell.WorldPosition, unit.Node.Position) < 0.01f);
    }
}
