using Solmira.Driving.Bots.Resort.Chores;

namespace Solmira.Driving.Bots.Resort;

/// <summary>Plays the resort visit by visit: it does each chore that wants doing, and sleeps while none does.</summary>
internal sealed class ResortBot
{
    private const double FRAMES_PER_SECOND = 5;
    private const double PATIENCE = 1.5;
    private static readonly TimeSpan s_nap = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan s_restAfterSlip = TimeSpan.FromSeconds(45);

    private readonly GameDriver m_game;
    private readonly Diary m_diary;
    private readonly Plan m_plan;
    private readonly DismissScreens m_dismiss;
    private readonly Schooling? m_schooling;
    private readonly IChore[] m_chores;
    private readonly Dictionary<IChore, DateTime> m_resting = [];

    public ResortBot(GameDriver game, Style style, Random random, Diary diary)
    {
        (m_game, m_diary, m_plan, m_dismiss) = (game, diary, new Plan(game), new DismissScreens(game));
        (game.GetsDailyGifts, game.FramesPerSecond, game.Patience) = (true, FRAMES_PER_SECOND, PATIENCE);
        (game.IsNewGuest, game.GetsOffers, game.HasEvents, game.SeesInterludes) = (true, true, true, true);
        (game.OpensMail, game.DragsMap) = (true, true);
        m_chores = style switch
        {
            Style.Careless => CarelessChores(game, m_plan, random),
            Style.Newcomer => NewcomerChores(game),
            _ => GoodChores(game, m_plan),
        };
        if (style == Style.Newcomer)
            m_schooling = new Schooling(game);
    }

    private bool IsTaught => m_schooling is { IsOver: true };

    /// <summary>
    /// From the start-up, until the days are over or all is won; for a newcomer, until every lesson is done. With no days, it
    /// plays one visit.
    /// </summary>
    public void Play(int days)
    {
        m_game.Load();
        m_game.EnterResort();
        var first = Visit.At(m_game.Now);
        var visit = first;
        for (; ; visit = visit.Next)
        {
            if (visit.Start > m_game.Now)
                m_game.RestartInResort(visit.Start - m_game.Now);
            Play(visit);
            if (IsTaught || m_diary.IsAllWon || visit.Next.Index >= first.Index + days * Visit.PER_DAY)
                break;
        }
        m_diary.Close(visit);
        if (m_schooling is not null)
            m_diary.Write(m_schooling.Report);
    }

    /// <summary>From the map of the resort, and back to it.</summary>
    public void PlayFor(TimeSpan time) => PlayUntil(m_game.Now + time);

    private static IChore[] GoodChores(GameDriver game, Plan plan) =>
        [
            new ClaimQuests(game),
            new PickUpDrops(game),
            new FinishBuildings(game),
            new Produce(game, plan),
            new Deliver(game, plan),
            new Ship(game, plan),
            new HostParty(game, plan),
            new SpendCoupons(game, plan),
            new ClaimDailyTasks(game),
            new UnlockLand(game),
            new Restore(game, plan),
            new Build(game, plan),
            new EnlargeStorage(game, plan),
            new TidyUp(game, plan),
            new BuySlots(game, plan),
            new PowerUp(game),
            new ShopAtWagon(game, plan),
            new ReadMail(game),
            new PopLikes(game),
            new JoinEvents(game),
            new JoinGuild(game),
            new PayVisits(game),
            new Race(game),
            new DigRuins(game),
            new SellSpares(game, plan),
        ];

    private static IChore[] CarelessChores(GameDriver game, Plan plan, Random random) =>
        [
            new ClaimQuests(game),
            new FinishBuildings(game),
            new Squander(game, plan, random),
            new Restore(game, plan),
            new Hoard(game, random),
        ];

    private static IChore[] NewcomerChores(GameDriver game) =>
        [new ClaimQuests(game), new FinishBuildings(game), new FollowLenses(game)];

    private void Play(Visit visit)
    {
        m_diary.Begin(visit);
        PlayUntil(visit.End);
        m_diary.End(visit);
        m_game.ForgetLog();
    }

    private void PlayUntil(DateTime end)
    {
        m_plan.Leaving = end;
        while (m_game.Now < end && !IsTaught)
        {
            var isBusy = false;
            foreach (var chore in m_chores)
                isBusy |= m_game.Now < end && Try(chore);
            if (isBusy)
                continue;
            m_game.Sleep(s_nap);
            m_game.Step(2);
        }
        m_dismiss.TryDo();
    }

    /// <summary>A screen may open over any move. The chore is then left for a while, as a player would leave it.</summary>
    private bool Try(IChore chore)
    {
        if (m_resting.GetValueOrDefault(chore) > m_game.Now)
            return false;
        m_dismiss.TryDo();
        m_game.FollowLessons();
        m_game.ReturnFromVisit();
        m_schooling?.Look();
        var start = m_game.Now;
        try
        {
            if (!chore.TryDo())
                return false;
            m_plan.Forget();
            m_diary.Did(chore, start);
        }
        catch (DriverException slip) when (m_game.Errors.Count == 0)
        {
            m_plan.Forget();
            m_resting[chore] = m_game.Now + s_restAfterSlip;
            m_diary.Slipped(chore, slip);
        }
        finally
        {
            m_schooling?.CountGems();
        }
        return true;
    }
}
