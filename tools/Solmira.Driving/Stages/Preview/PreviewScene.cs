/*
 * Lays out four exhibits in a row, each a figure or a pair above a caption, on a canvas that also
 * carries the slow motion switch. Figure makes the node and hands out its skeleton, which the
 * exhibits pass to the components that tint it, attack with it or switch its clips. The components
 * do their work once the scene runs; the code here wires them together through shared objects and
 * events.
 */
using Newtonsoft.Json.Linq;
using Solmira.Common.Core.Animation;
using Solmira.Engine.Behaviours;

namespace Solmira.Driving.Stages.Preview;

/// <summary>A row of figures on which to try tints, slow motion, the pace of an attack and switching between clips.</summary>
internal static class PreviewScene
{
    private const float FIGURE_SIZE = 300;

    public static void Compose(Scene scene) =>
        scene.Add(
            Stage.Camera(),
            Stage
                .Canvas()
                .With(new SlowMotionForTest())
                .Add(
                    Kit.Screen(
                        Kit.Column(
                                Kit.Row(Tinted(), Flickering(), Sparring(), Switching()).Gap(60),
                                Kit.Verbatim(Theme.Caption, "Space: slow motion")
                            )
                            .Gap(80)
                    )
                )
        );

    /// <summary>
    /// Figure runs before the arguments of With, so the skeleton is already set when the tint
    /// control takes it.
    /// </summary>
    private static Node Tinted() =>
        Exhibit(
            "Tint for 2 s",
            Figure(Rigs.Get("fenna"), out var figure).With(new ShaderTintControl(figure, Color.Hex(0x808080)))
        );

    private static Node Flickering() =>
        Exhibit("Flicker", Figure(Rigs.Get("skulk"), out var figure).With(new ShaderTintControllerFlickering(figure)));

    private static Node Sparring()
    {
        // One object links the pair: the attacker's UnitAttacking takes health from it, while it
        // belongs to the dummy's node as a component.
        var health = new UnitHealth();
        var attacker = Figure(AttackerRig(), out var skeleton)
            .With(
                new SpineEventHandler(),
                new UnitAttacking(skeleton, health),
                new BehaviourTree(new PlayAttackAnimationTest())
            );
        var dummy = Figure(Rigs.Get("grunt"), out var grunt).With(health);
        grunt.FlipX = true;

        var exhibit = Exhibit("Health", Kit.Row(attacker, dummy).Gap(0));
        // Subscribed before the components start, so the first value shows too: the caption turns
        // from "Health" to "Health 10000", and to "Health 9950" after a blow of 50.
        health.Changed += () => exhibit.FindInChildren<Label>()!.Text = $"Health {health.CurrentHealth}";
        return exhibit;
    }

    private static Node Switching()
    {
        // The listener is shared by the state machine, which raises requests through it, and the
        // handler below, which plays the clips.
        var listener = new AnimationStateListener();
        var figure = Figure(Rigs.Get("marlo"), out var skeleton).With(listener, new AnimationStateMB(listener));
        // Anything but Attack plays the idle clip. Until the first key press the figure relies on
        // its DefaultClip.
        listener.newAnimationEvent += animation =>
            skeleton.Play(animation == EnumAnimations.Attack ? UnitClips.BASIC_ATTACK : UnitClips.IDLE, loop: true);
        return Exhibit("1: attack, 2: idle", figure);
    }

    private static Node Exhibit(string caption, Node figures) =>
        Kit.Column(figures, Kit.Verbatim(Theme.Caption, caption));

    private static Node Figure(Rig rig, out Skeleton skeleton) =>
        new Node(rig.Key)
            .With(skeleton = new Skeleton { Rig = rig, DefaultClip = UnitClips.IDLE })
            .Sized(FIGURE_SIZE, FIGURE_SIZE);

    /// <summary>The guard, with his slash as a clip of the name and length that the measurement counts on.</summary>
    private static Rig AttackerRig()
    {
        // The length must equal ATTACK_SECONDS, by which UnitAttacking divides to work out the
        // expected number of blows. The clip is a fresh copy, so other rigs keep their own length.
        var attack = SampleRig.CopyClip(UnitClips.BASIC_ATTACK);
        attack["length"] = UnitAttacking.ATTACK_SECONDS;
        return SampleRig.Make("attacker", new JObject { [UnitAttacking.ATTACK] = attack });
    }
}
