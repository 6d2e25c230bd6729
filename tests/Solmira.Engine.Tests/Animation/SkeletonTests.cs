namespace Solmira.Engine.Tests.Animation;

public sealed class SkeletonTests : IDisposable
{
    private const string SVG = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
          <g id="arm" data-pivot="50,50" data-parent="body"><path d="M50 45h30v10h-30Z"/></g>
          <g id="body" data-pivot="50,80"><path d="M40 40h20v60h-20Z"/></g>
        </svg>
        """;

    private const string SET = """
        {
          "Rest": { "length": 1, "tail.turn": "0 0, 100 90" },
          "Swing": { "length": 1, "events": { "end": [100], "start": [0] }, "arm.turn": "0 0, 100 180 linear", "root.x": "0 50" }
        }
        """;

    private const string JSON = """
        {
          "sets": ["shared"], "scale": 2, "feet": [50, 100],
          "points": { "hand": ["arm", 80, 50] },
          "clips": { "Swing": { "root.x": "", "root.y": "0 -10" } }
        }
        """;

    private readonly Runtime m_game = new(new HostServices { ContentFolder = ContentFolder.Find() });
    private readonly Skeleton m_skeleton = new() { Rig = new Rig("test", SVG, JSON, _ => SET), PixelsPerUnit = 1 };
    private readonly List<string> m_log = [];

    public SkeletonTests()
    {
        m_game.Scenes.Active.Add(new Node().With(m_skeleton));
        m_skeleton.State.EventRaised += (_, raised) => m_log.Add(raised.Name);
        m_skeleton.State.Completed += entry => m_log.Add($"completed {entry.Clip.Name}");
        m_skeleton.State.Ended += entry => m_log.Add($"ended {entry.Clip.Name}");
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void InItsSkinAPartTakesThePlaceOfAnother()
    {
        const string COOK = """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
              <g id="head"><path d="M0 0h9v9Z"/></g><g id="hat"><path d="M0 0h9v9Z"/></g>
              <g id="cap" data-skin="Cook" data-instead="hat"><path d="M0 0h9v9Z"/></g>
            </svg>
            """;
        var rig = new Rig("cook", COOK, "{}", _ => "{}");
        Assert.Equal(["cook/head", "cook/hat"], Worn(null));
        Assert.Equal(["cook/head", "cook/cap"], Worn("Cook"));

        IEnumerable<string> Worn(string? skin) =>
            rig.Parts.Where(part => part.IsIn(skin)).Select(part => part.Sprite.Name);
    }

    [Theory]
    [InlineData(1 / 240.0, 1, 1)]
    [InlineData(1 / 60.0, 0.3, 4)]
    [InlineData(0.3, 1, 40)]
    [InlineData(0.25, 0.001, 4000)]
    public void TheGuardHitsOncePerSwingAtAnyFrameLengthAndSpeed(double frame, float timeScale, float swingsASecond)
    {
        m_skeleton.Rig = Rigs.Get("glof");
        var attack = m_skeleton.Play("BasicAttack", loop: true);
        attack.TimeScale = attack.Clip.Duration * swingsASecond;
        Time.Scale = timeScale;
        while (Time.Now * swingsASecond < 11.99)
            m_game.Step(frame);

        m_log.RemoveAll(name => name.StartsWith("SFX_", StringComparison.Ordinal));
        string[] swing = ["Action_BasicAttack", "completed BasicAttack"];
        Assert.Equal(Enumerable.Repeat(swing, 12).SelectMany(names => names).Take(23), m_log.Take(23));
        Assert.Equal(12, m_log.Count(swing[0].Equals));
    }

    [Fact]
    public void AQueuedClipTakesOverAtTheEndOfTheCycleWithTheTimeLeft()
    {
        m_skeleton.Play("Rest", loop: true);
        m_skeleton.Advance(1.5f);
        var swing = m_skeleton.Enqueue("Swing");
        m_skeleton.Advance(0.75f);
        Assert.Equal(0.25, swing.Time);
        m_skeleton.Advance(5);

        Assert.Equal(["completed Rest", "completed Rest", "ended Rest", "start", "end", "completed Swing"], m_log);
        Assert.Same(swing, m_skeleton.State.GetCurrent());
    }

    [Fact]
    public void ADelayCountsFromTheStartOfTheClipBefore()
    {
        m_skeleton.Play("Swing");
        var rest = m_skeleton.Enqueue("Rest", delay: 0.5f);
        m_skeleton.Advance(0.75f);
        Assert.Equal(["start", "ended Swing"], m_log);
        Assert.Equal(0.25, rest.Time);
    }

    [Fact]
    public void AClipReplacedByItsListenerRaisesNothingMore()
    {
        m_skeleton.State.EventRaised += (_, _) => m_skeleton.Play("Swing");
        m_skeleton.Play("Swing", loop: true);
        m_skeleton.Advance(10);
        Assert.Equal(["start", "ended Swing"], m_log);
    }

    [Fact]
    public void PointsFollowTheirBonesWhereverTheFigureStands()
    {
        AssertHand(60, 100);
        m_skeleton.FlipX = true;
        AssertHand(-60, 100);
        m_skeleton.Play("Swing");
        m_skeleton.Advance(0.5f);
        AssertHand(0, 60);
        m_skeleton.Node.Size = new(1000, 400);
        AssertHand(0, -80);
    }

    [Fact]
    public void EachFigureBlinksAtATimeOfItsOwn()
    {
        var crowd = Enumerable
            .Range(0, 8)
            .Select(_ => new Skeleton { Rig = Rigs.Get("glof"), DefaultClip = "Idle" })
            .ToList();
        crowd.ForEach(figure => m_game.Scenes.Active.Add(new Node().With(figure)));
        var blinks = new int[crowd.Count];
        for (var frame = 0; frame < 400; frame++)
        {
            m_game.Step(1 / 60.0);
            var closed = crowd.Select(figure => figure.GetMotion("eyes-closed").Alpha > 0).ToList();
            Assert.InRange(closed.Count(isClosed => isClosed), 0, 3);
            for (var i = 0; i < blinks.Length; i++)
                blinks[i] += closed[i] ? 1 : 0;
        }
        Assert.DoesNotContain(0, blinks);
    }

    [Fact]
    public void PlayingAndPosingAllocateNothing()
    {
        var skeleton = new Skeleton { Rig = Rigs.Get("glof"), DefaultClip = "BasicAttack" };
        m_game.Scenes.Active.Add(new Node().With(skeleton));
        PlayFiveSeconds();
        var before = GC.GetAllocatedBytesForCurrentThread();
        PlayFiveSeconds();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void PlayFiveSeconds()
        {
            for (var i = 0; i < 50; i++)
            {
                m_game.Step(0.1);
                skeleton.GetPoint("launch");
            }
        }
    }

    [Fact]
    public void EveryFighterHasItsClipsEventsAndPoints()
    {
        m_game.Logged += entry => m_log.Add(entry.Message);
        var rigs = Rigs.Keys.Select(Rigs.Find).OfType<Rig>().ToList();
        Assert.Empty(m_log);
        Assert.NotEmpty(rigs);
        Assert.All(
            rigs.Where(rig => !rig.Key.Contains('/')),
            rig =>
            {
                Assert.All(
                    ["Idle", "Walk", "UltimateSkill", "Die", "Celebrate"],
                    name => Assert.NotNull(rig.FindClip(name))
                );
                Assert.Contains(rig.FindClip("BasicAttack")!.Events, raised => raised.Name == "Action_BasicAttack");
                Assert.Single(rig.FindClip("SpecialSkill")!.Events, raised => raised.Name.StartsWith("Action_"));
                Assert.All(["hit", "launch", "top"], point => Assert.True(rig.HasPoint(point)));
            }
        );
    }

    private void AssertHand(float x, float y) =>
        Assert.True(Vector2.Distance(new(x, y), m_skeleton.GetPoint("hand")) < 0.01f, $"{m_skeleton.GetPoint("hand")}");
}
