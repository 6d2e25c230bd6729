using Solmira.Common.Core.Animation;

namespace Solmira.Game.Tests.Common.Core.Animation;

public sealed class SpineServiceTests : IDisposable
{
    private const string CLIPS = """
        { "clips": {
          "Attack": { "length": 1, "events": { "Action_Hit": [50], "VFX_Dust_Big": [60] } },
          "Odd": { "length": 1, "events": { "Dust": [10], "VFX_": [20], "3_Hit": [30] } },
          "Walk": { "length": 0.5 },
          "Idle": { "length": 2 }
        } }
        """;

    private readonly Runtime m_game = new();
    private readonly Skeleton m_skeleton = new()
    {
        Rig = new Rig("test", """<svg viewBox="0 0 256 256"/>""", CLIPS, _ => ""),
    };
    private readonly List<LogEntry> m_log = [];
    private readonly SpineService m_service;

    public SpineServiceTests()
    {
        m_game.Scenes.BuildProject(project => project.Install(new SpineModuleInstaller()));
        m_service = m_game.Scenes.Active.Container.Resolve<SpineService>();
        m_game.Scenes.Active.Add(new Node().With(m_skeleton, new SpineEventHandler()));
        m_game.Logged += m_log.Add;
    }

    private SpineCoreService Core => m_service.Core;
    private SpineEventService Events => m_service.Events;

    private string Playing =>
        $"{m_skeleton.State.GetCurrent()?.Clip.Name} {m_skeleton.State.GetCurrent()?.Next?.Clip.Name}".Trim();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AProcessedClipIsNotCutBeforeItsAction()
    {
        Core.PlayAnimation(m_skeleton, "Attack", isLoop: false, isToProcessAnimation: true);
        Core.PlayAnimation(m_skeleton, "Idle", isLoop: true);
        Core.PlayAnimation(m_skeleton, "Walk", isLoop: true);
        Assert.Equal("Attack Walk", Playing);

        m_skeleton.Advance(0.55f);
        Core.PlayAnimation(m_skeleton, "Idle", isLoop: true);
        Assert.Equal("Idle", Playing);
    }

    [Fact]
    public void ALoopingProcessedClipGivesWayOnlyToForce()
    {
        Core.PlayAnimation(m_skeleton, "Attack", isLoop: true, isToProcessAnimation: true);
        m_skeleton.Advance(0.55f);
        Core.PlayAnimation(m_skeleton, "Walk", isLoop: true);
        Assert.Equal("Attack Walk", Playing);
        Core.ForcePlayAnimation(m_skeleton, "Idle", isLoop: true);
        Assert.Equal("Idle", Playing);
    }

    [Theory]
    [InlineData(false, "Walk Walk")]
    [InlineData(true, "Walk")]
    public void AskingForThePlayingClipQueuesItUnlessItLoops(bool loops, string expected)
    {
        Core.PlayAnimation(m_skeleton, "Walk", loops);
        Core.PlayAnimation(m_skeleton, "Walk", loops);
        Assert.Equal(expected, Playing);
    }

    [Fact]
    public void SpeedsGoBackToWhatWasRememberedFirst()
    {
        Core.PlayAnimationWithSpeed(
            m_skeleton,
            "Idle",
            Core.CalculateTimeScaleBySpeed(m_skeleton, "Idle", 3),
            isLoop: true
        );
        var entry = Assert.Single(Core.GetEntityEnqueuedAnimation(m_skeleton, "Idle"));
        Assert.Equal(6, entry.TimeScale);

        Core.SetCurrentAnimationSpeed(m_skeleton, 4);
        Core.SetEntityAnimationSpeed(m_skeleton, 2);
        Core.SetEntityAnimationSpeed(m_skeleton, 2);
        Assert.Equal((4f, 2f), (entry.TimeScale, m_skeleton.State.TimeScale));

        Core.ResetCurrentAnimationSpeed(m_skeleton);
        Core.ResetEntityAnimationSpeed(m_skeleton);
        Assert.Equal((1f, 1f), (entry.TimeScale, m_skeleton.State.TimeScale));
    }

    [Fact]
    public void TheMostSpecificCallbacksTakeAnEvent()
    {
        const SpineEventType ACTION = SpineEventType.Action;
        var heard = new List<string>();
        Events.RegisterAllEventsCallback(m_skeleton, ACTION, (_, clip, key) => heard.Add($"all {clip} {key}"));
        Events.RegisterAnimationEventsCallback(m_skeleton, ACTION, "Attack", ByClip);
        Events.RegisterKeyEventsCallback(m_skeleton, ACTION, "Hit", ByKey);
        Events.RegisterSpecificAnimationKeyEventCallback(m_skeleton, ACTION, "Attack", "Hit", Exact);
        Core.PlayAnimation(m_skeleton, "Attack", isLoop: true);
        m_skeleton.Advance(4);
        Assert.Equal(["exact", "key Attack", "clip Hit", "all Attack Hit"], heard);

        void Exact(Skeleton skeleton)
        {
            heard.Add("exact");
            Events.UnregisterSpecificAnimationKeyEventCallback(skeleton, ACTION, "Attack", "Hit", Exact);
        }

        void ByKey(Skeleton skeleton, string clip)
        {
            heard.Add($"key {clip}");
            Events.UnregisterKeyEventsCallback(skeleton, ACTION, "Hit", ByKey);
        }

        void ByClip(Skeleton skeleton, string key)
        {
            heard.Add($"clip {key}");
            Events.UnregisterAnimationEventsCallback(skeleton, ACTION, "Attack", ByClip);
        }
    }

    [Fact]
    public void NamesSplitAtTheFirstUnderscoreAndBadOnesOnlyWarn()
    {
        var keys = new List<string>();
        Events.RegisterAllEventsCallback(m_skeleton, SpineEventType.VFX, (_, _, key) => keys.Add(key));
        Core.PlayAnimation(m_skeleton, "Attack", isLoop: false);
        Core.EnqueueAnimation(m_skeleton, "Odd", isLoop: false);
        m_skeleton.Advance(2);
        Assert.Equal(["Dust_Big"], keys);
        Assert.Equal(Enumerable.Repeat(LogLevel.Warning, 4), m_log.Select(entry => entry.Level));
    }

    [Fact]
    public void WhatIsMissingIsLoggedAndChangesNothing()
    {
        Core.PlayAnimation(m_skeleton, "Fly", isLoop: true);
        Assert.Equal(0, Core.GetAnimationTime(null, "Idle"));
        Assert.Null(Events.GetAnimationKeyEventTime(m_skeleton, "Attack", "Hit"));
        Assert.Equal(0.5f, Events.GetAnimationKeyEventTime(m_skeleton, "Attack", "Action_Hit")?.Time);
        Assert.Equal(("", 2), (Playing, m_log.Count(entry => entry.Level == LogLevel.Error)));
    }

    [Fact]
    public void AFigureRestsOnlyWhileAllItsVisualsAreOutOfSight()
    {
        var controller = new SpineVisibilityController { m_skeletonAnimation = m_skeleton };
        var shadow = new Node().With(
            new SpriteRenderer { Sprite = Sprite.Fallback },
            new VisibilityHandler { m_spineVisibilityController = controller }
        );
        m_skeleton.Node.With(controller, new VisibilityHandler { m_spineVisibilityController = controller });
        m_game.Scenes.Active.Add(new Node().With(new Camera()), shadow);

        bool IsAnimatingAfterMoving(Node node, float x)
        {
            node.Position = new(x, 0);
            m_game.Step(0.02);
            return m_skeleton.IsAnimating;
        }

        Assert.True(IsAnimatingAfterMoving(shadow, 0));
        Assert.True(IsAnimatingAfterMoving(m_skeleton.Node, 100));
        Assert.False(IsAnimatingAfterMoving(shadow, 100));
        Assert.True(IsAnimatingAfterMoving(m_skeleton.Node, 0));
    }
}
