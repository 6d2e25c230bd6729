using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Placing;

namespace Solmira.Game.Tests.Campaign.Battle.Views;

public sealed class EffectViewTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();
    private readonly BattleVFXService m_views;
    private readonly BattleUnit m_hero;

    public EffectViewTests()
    {
        m_game.SetUpFight(new FightPlan([new("glof", 1, 2)], [new("grunt", 6, 2)]));
        m_views = m_game.Resolve<BattleVFXService>();
        m_hero = m_game.Unit("glof");
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EveryViewPlaysToItsEndAndIsThenUsedAgain()
    {
        m_views.ClearViews();
        var views = VFXLibrary.Recipes.Keys.ToDictionary(key => key, key => Show(key));
        m_game.Wait(4);
        Assert.All(views, view => Assert.Equal(VFXLibrary.Recipes[view.Key].IsLasting, view.Value.IsVFXRunning));
        Assert.Equal(0, Camera.Main!.Node.Position.Length(), 0.001);

        foreach (var view in views.Values)
            view.HideFeedback();
        m_game.Wait(0.5);
        Assert.All(views, view => Assert.Same(view.Value, Show(view.Key)));
        Assert.NotSame(views["Hit"], Show("Hit"));

        m_views.ClearViews();
        m_game.Step();
        Assert.All(views.Values, view => Assert.True(view.IsDestroyed));
    }

    [Fact]
    public void AKeyWithoutAViewShowsNothing()
    {
        var view = Show("Glof_BasicAttack");

        Assert.False(view.IsVFXRunning);
        Assert.Empty(view.Node.FindAll<Visual>(includeInactive: true));
    }

    [Fact]
    public void ASpellSignalsItsImpactOnceAndOnlyToThoseWhoHeardThatCast()
    {
        foreach (var key in SpellViews.All().Keys)
        {
            var impacts = 0;
            Cast(key).OnSignalFired += _ => impacts++;
            Assert.Equal(0, impacts);
            m_game.Wait(2.5);
            Cast(key);
            m_game.Wait(1);
            Assert.Equal(1, impacts);
        }

        VFXView Cast(string key) =>
            m_views.ShowFeedback(key, m_game.Grid.GetNodeByIndex(new Int2(5, 2))!, 0, false, 0, Stats.None)!;
    }

    [Fact]
    public void AViewFollowsTheRowOfTheUnitThatItWasLastShownOn()
    {
        var view = Show("Shield");
        var dome = view.Node.FindInChildren<Visual>()!;
        m_hero.BattleUnitView.ChangeSortValue(120);
        Assert.Equal(120 + (int)Depth.Front, dome.SortingOrder);

        m_game.Wait(1);
        var enemy = m_game.Unit("grunt");
        m_views.ShowExistingFeedback(view, enemy, 0, Stats.None, 0, false);
        m_hero.BattleUnitView.ChangeSortValue(0);
        Assert.Equal(60 + (int)Depth.Front, dome.SortingOrder);
        Assert.True(view.Node.IsWithin(enemy.Node));
        Assert.True(view.Node.LocalScale.X < 0);
    }

    [Fact]
    public void NumbersAreWordedByTheirKindAndKeepClearOfEachOther()
    {
        (string View, float Value, Stats Stats, string Text)[] cases =
        [
            ("Hit", 12.5f, Stats.Health, "-12"),
            ("Crit", 13.5f, Stats.Health, "-14"),
            ("Heal", 30, Stats.Health, "+30"),
            ("Block", 0, Stats.Health, "Blocked!"),
            ("Burn", -4.5f, Stats.Attack, "-4 Attack"),
        ];
        foreach (var (view, value, stats, _) in cases)
            m_views.ShowFeedback(view, m_hero, value, stats, 0, false);

        var texts = m_hero.Node.Scene!.Root.FindAll<FloatingText>();
        Assert.Equal(cases.Select(row => row.Text), texts.Select(text => text.TextComponent.Text));
        Assert.Equal([false, true, false, true, false], texts.Select(text => text.ItemIcon.Sprite is not null));
        Assert.Distinct(texts.Select(text => text.Node.AnchoredPosition));

        var renderer = m_game.Runtime.Get<Renderer>();
        var bar = renderer.SortKeyOf(m_hero.m_healthbar.Node);
        var shade = renderer.SortKeyOf(ShadeOfUltimates());
        Assert.All(
            texts.Select(text => renderer.SortKeyOf(text.Node)),
            number => Assert.True(number.CompareTo(bar) > 0 && number.CompareTo(shade) < 0)
        );

        Node ShadeOfUltimates() =>
            m_hero.Node.Scene!.Root.FindAll<UltimateOverlay>(includeInactive: true)[0].m_shade.Node;
    }

    [Fact]
    public void TheNumbersOfACrowdHideNoBarsAndNotEachOther()
    {
        foreach (var (column, row) in ((int, int)[])[(0, 1), (1, 1), (0, 2), (2, 2), (0, 3), (1, 3)])
            m_game.Spawn(new("marlo", column, row));
        var crowd = m_game.Resolve<BattleUnitManager>().Allies;
        foreach (var unit in crowd)
        foreach (var kind in (string[])["Hit", "Burn"])
            m_views.ShowFeedback(kind, unit, 123, Stats.Health, 0, false);
        m_game.Wait(0.5);

        var numbers = m_hero.Node.Scene!.Root.FindAll<FloatingText>().ConvertAll(AreaOf);
        Assert.Equal(2 * crowd.Count, numbers.Count);
        Assert.All(numbers, area => Assert.Single(numbers, area.Overlaps));
        Assert.All(numbers, area => Assert.DoesNotContain(crowd, unit => area.Overlaps(BarOf(unit))));

        static Rect BarOf(BattleUnit unit) => FreeSpots.OnScreen(unit.m_healthbar.Node);

        static Rect AreaOf(FloatingText number)
        {
            var line = number.TextComponent.TextBounds.Transform(number.TextComponent.Node.WorldMatrix);
            return Rect.Around(line.Center, line.Size * new Vector2(1, 0.6f));
        }
    }

    [Fact]
    public void InACrowdOrdinaryNumbersAreSmallerAndSoonerGoneButCriticalsAreNot()
    {
        foreach (var kind in (string[])["Hit", "Crit"])
            Show(kind);
        m_game.Wait(0.4);
        var alone = Numbers().ConvertAll(static number => number.Node.LocalScale.X);
        m_game.Wait(2);
        foreach (var (column, row) in ((int, int)[])[(0, 1), (1, 1), (0, 2), (2, 2), (0, 3), (1, 3)])
            m_game.Spawn(new("marlo", column, row));
        foreach (var kind in (string[])["Hit", "Crit"])
            Show(kind);
        m_game.Wait(0.4);
        var crowded = Numbers().ConvertAll(static number => number.Node.LocalScale.X);
        Assert.True(crowded[0] < alone[0]);
        Assert.Equal(alone[1], crowded[1]);

        m_game.Wait(0.3);
        Assert.Single(Numbers());

        List<FloatingText> Numbers() => m_hero.Node.Scene!.Root.FindAll<FloatingText>();
    }

    [Fact]
    public void AUnitsHitsOfOneMomentAreAddedUpByTheirKindAndNothingSaysZero()
    {
        foreach (var key in (string[])["Hit", "Crit", "Burn", "Poison", "Fireball", "Heal"])
            m_views.ShowFeedback(key, m_hero, 0.2f, Stats.Health, 0, false);
        Show("Hit");
        m_game.Wait(0.2);
        Show("Hit");
        m_views.ShowFeedback("Hit", m_game.Unit("grunt"), 7, Stats.Health, 0, false);
        foreach (var key in (string[])["Poison", "Block", "Poison", "Block"])
            Show(key);
        m_game.Wait(0.4);
        Show("Hit");

        var texts = m_hero.Node.Scene!.Root.FindAll<FloatingText>();
        Assert.Equal(["-20", "-7", "-20", "20", "-10"], texts.Select(text => text.TextComponent.Text));
    }

    [Fact]
    public void ABurstOfRewardsFliesTheIconsOfItsItemsOnly()
    {
        IReward[] rewards = [new CharacterReward(), new ItemReward((int)ItemID.Soft_Currency, 3)];
        m_game.Wait(2);

        m_game.Resolve<BattleExplosionService>().ExplodeRewards(rewards, false, Vector2.Zero, null, isFromMiddle: true);
        m_game.Wait(0.2);

        var icons = m_game
            .Runtime.Scenes.FindAll<ExplosionPrefabObj>()
            .Select(icon => icon.Node.Get<Image>().Sprite?.Name);
        Assert.Equal(Enumerable.Repeat("icons/battle-coin", 3), icons);
    }

    private VFXView Show(string key) => m_views.ShowFeedback(key, m_hero, 10, Stats.Health, 0, false)!;
}
