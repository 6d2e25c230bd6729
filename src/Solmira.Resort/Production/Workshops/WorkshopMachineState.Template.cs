using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production.Workshops;

internal sealed partial class WorkshopMachineState
{
    public const float WIDTH = 250;
    public const float HEIGHT = 410;

    /// <summary>A screw press that squeezes its load, and drips into a jug.</summary>
    public static Node Press(out WorkshopMachineState state, out Image load)
    {
        const float STROKE = 34;
        var drip = new ParticleEmitter
        {
            Sprites = [Art.Get(WorkshopAssets.FOLDER + "drop")],
            Rate = 3,
            Loop = true,
            Lifetime = 0.4f,
            Speed = 30,
            Direction = 270,
            Gravity = 300,
            Size = 20,
            FadeOut = 0.1f,
        };
        var screw = Kit.Stack(Part("press-screw"), At(Part("press-handle"), 125, 26).Out(out var handle)).Fill();
        var squeezed = At(Kit.Icon(out load, 104), 125, 222);
        var oil = Kit.Stack(
                At(Kit.Picture(WorkshopAssets.FOLDER + "press-oil", out var jug), 125, 388),
                At(new Node("Drip").With(drip), 125, 354)
            )
            .Fill();
        var press = Machine(out state, [Part("press-frame"), squeezed, screw, Part("press-tub"), oil], Work, Rest);
        state.m_oil = [jug, drip];
        return press;

        Tween Work()
        {
            oil.SetActive(true);
            return Tween.Value(0, MathF.Tau, 2.2f, Turn);
        }

        void Rest()
        {
            oil.SetActive(false);
            Turn(0);
        }

        void Turn(float angle)
        {
            var depth = (1 - MathF.Cos(angle)) / 2;
            screw.AnchoredPosition = new Vector2(0, -STROKE * depth);
            handle.LocalScale = new Vector2(0.7f + 0.3f * MathF.Cos(3 * MathF.Tau * depth), 1);
            squeezed.LocalScale = new Vector2(1 + 0.18f * depth, 1 - 0.5f * depth);
        }
    }

    /// <summary>A plotter whose quill scribbles on a sheet, which its slot feeds out of the roller.</summary>
    public static Node Plotter(out WorkshopMachineState state, out Image load, out Image sheet)
    {
        var quill = At(Part("plotter-quill"), 0, 0);
        var gear = At(Part("plotter-gear"), 42, 334);
        Node[] parts =
        [
            Part("plotter-board"),
            At(
                Kit.Stack(Kit.Picture(WorkshopAssets.FOLDER + "sheet", out sheet).Pinned(Anchor.Center).Hidden()),
                125,
                324
            ),
            Part("plotter-body"),
            gear,
            At(Kit.Icon(out load, 68), 125, 334),
            quill,
        ];
        return Machine(out state, parts, () => Tween.Value(0, MathF.Tau, 2.4f, Write), () => Write(0));

        void Write(float angle)
        {
            gear.LocalRotation = -float.RadiansToDegrees(angle);
            quill.AnchoredPosition = new Vector2(168 - 38 * MathF.Sin(angle), -186 + 7 * MathF.Sin(9 * angle));
            quill.LocalRotation = 5 * MathF.Sin(6 * angle);
        }
    }

    private static Node Part(string name) => Kit.Picture(WorkshopAssets.FOLDER + name);

    /// <summary>Centres a part on a point of the machine's pictures.</summary>
    private static Node At(Node part, float x, float y) => part.Pinned(Anchor.TopLeft, x, -y);

    /// <param name="work">One round of its work.</param>
    /// <param name="rest">Puts its parts back.</param>
    private static Node Machine(out WorkshopMachineState state, Node[] parts, Func<Tween> work, Action rest)
    {
        var animator = new Animator()
            .Clip($"{WorkshopMachineStateType.standingBy}", () => Tween.Call(rest))
            .Clip($"{WorkshopMachineStateType.working}", () => work().Ease(Ease.Linear).Loops())
            .Clip($"{WorkshopMachineStateType.readyToCollect}", () => Tween.Call(rest));
        rest();
        state = new WorkshopMachineState
        {
            m_animator = animator,
            ItemView = At(Product(), 125, 190).Out(out var product).Get<ItemView>(),
            AddedItemSound = new("play_workshop_general_add_item"),
        };
        return Kit.Stack([.. parts, product]).Named("Picture").Solid().With(animator, state);
    }

    private static Node Product()
    {
        var root = Kit.Stack(
            Kit.Picture("resort/places/observatory/glow").Sized(330).Pinned(Anchor.Center).Spinning(14),
            Kit.Icon(out var icon, 170).Pulsing(1.08f, 0.6f),
            Kit.Icon("effects/glint", 44).Pinned(Anchor.TopRight, 0, 0).Pulsing(0.4f, 0.5f),
            Kit.Icon("effects/glint", 32).Pinned(Anchor.Left, -6, -20).Pulsing(0.4f, 0.7f),
            Kit.Icon(out var eventIcon, 56).Pinned(Anchor.TopLeft, 16, -16).Hidden(),
            Kit.Caption(out var text).Hidden()
        );
        return ItemView
            .Template(new CellFace(root, icon, text) { EventIcon = eventIcon })
            .Named("Product")
            .Entering(0)
            .Hidden();
    }
}
