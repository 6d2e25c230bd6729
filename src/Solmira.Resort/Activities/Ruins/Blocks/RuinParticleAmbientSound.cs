/*
 * Hangs the idol figure and a bat emitter in the cave and lets the idol's animation drive both
 * sound and particles. Template builds the two under one node and hands them to the component,
 * which subscribes to the skeleton's events in OnStart. Each accepted event posts a sound, and the
 * swarm event also starts the bats.
 */
using Solmira.Common.Core.Audio;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Now and then the eyes in the ledge gleam, and bats fly through the cave.</summary>
internal sealed class RuinParticleAmbientSound(Skeleton ruin, ParticleEmitter bats) : Component
{
    public const string BAT_SWARM = "bat_swarm";
    public const string SHINE_SOUND = "shine_sound";

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public bool AreBatsOut => bats.IsPlaying;

    public static Node Template(int order)
    {
        // The emitter waits for OnEvent to call Play, hence PlayOnEnable is off.
        var bats = new ParticleEmitter
        {
            Sprites = [RuinsKit.Sprite("bat-1"), RuinsKit.Sprite("bat-2")],
            PlayOnEnable = false,
            Rate = 6,
            Area = new Vector2(100, 500),
            Lifetime = 3.2f,
            Speed = (950, 1250),
            Direction = (178, 192),
            Gravity = -170,
            Size = (90, 150),
            Rotation = (-5, 20),
            Spin = (-15, 5),
            FadeOut = 0.1f,
            SortingOrder = order,
        };
        return new Node("Ambience")
            .Add(
                RuinsKit.Figure("idol", order, out var idol).Placed(RuinsKit.At(178, 810)),
                new Node("Bats").With(bats).Placed(RuinsKit.At(2000, 480))
            )
            .With(new RuinParticleAmbientSound(idol, bats));
    }

    protected override void OnStart() => ruin.State.EventRaised += OnEvent;

    private void OnEvent(TrackEntry entry, ClipEvent raised)
    {
        // The event's name completes the sound's name, so "bat_swarm" posts
        // "play_ruins_bat_swarm". Other names, and events raised while the node is inactive, are
        // dropped.
        if (!Node.IsActive || raised.Name is not (BAT_SWARM or SHINE_SOUND))
            return;
        m_audioManager.PostEvent($"play_ruins_{raised.Name}", Node);
        if (raised.Name == BAT_SWARM)
            bats.Play();
    }
}
