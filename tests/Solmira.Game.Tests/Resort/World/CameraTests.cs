/*
 * Checks how the world camera answers pointers, wheel and fingers, and how CameraManager moves and
 * zooms it from code. Gestures are given in screen pixels, while positions are in world units, so
 * expected moves are divided by PixelsPerUnit. Movement is animated, which is why most checks wait
 * first. The last tests cover fallback values, the frozen picture of the world and the field of
 * view.
 */
using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Game.Tests.Resort.World;

public sealed class CameraTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private Camera Camera => m_game.WorldCamera;
    private Vector2 Position => Camera.Node.Position;
    private Int2 Middle => new((int)m_game.Runtime.ScreenSize.X / 2, (int)m_game.Runtime.ScreenSize.Y / 2);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ADragCarriesTheMapWithThePointerAndStopsAtTheEdge()
    {
        // The camera goes against the pointer horizontally so that the map goes with it. Screen Y
        // grows downwards, so a drag of 100 pixels down moves the camera up.
        var expected = Position + new Vector2(-200, 100) / Camera.PixelsPerUnit;
        m_game.Drag(Middle, Middle + new Int2(200, 100));
        m_game.Wait(0.5);
        Assert.Equal(0, Vector2.Distance(expected, Position), 0.01);

        // Twelve long drags are more than enough to reach the left edge, where the view must stop
        // exactly at the bounds.
        for (var i = 0; i < 12; i++)
            m_game.Drag(Middle, Middle + new Int2(400, 0));
        Assert.Equal(m_game.Resolve<TouchCamera>().m_bounds.Min.X, Camera.View.Min.X, 0.01);
    }

    [Fact]
    public void ANotchZoomsByATenthAndReversingTheWheelDoesNotJump()
    {
        var start = Camera.Size;
        m_game.Wheel(Middle, 1);
        m_game.Wait(0.15);
        Assert.InRange(Camera.Size / start, 0.87, 0.92);

        // One notch in and one out give about 0.9 × 1.1 = 0.99, so the size ends near its start
        // but need not match it.
        m_game.Wheel(Middle, -1);
        m_game.Wait(0.5);
        Assert.InRange(Camera.Size / start, 0.95, 1.03);
    }

    [Theory]
    [InlineData(30, 3, 4, 1)]
    [InlineData(-30, 14, 12, 1.7)]
    public void TheZoomOvershootsAndEasesBackWhileBalloonsKeepTheirRange(
        int notches,
        float held,
        float rest,
        float scale
    )
    {
        // The balloon is destroyed while still registered, so the zoom must cope with a node that
        // is gone.
        m_game.Resolve<BalloonZoomManager>().AddBallon(new Node().Out(out var gone));
        gone.Destroy();

        // Far more notches than needed, so the zoom runs into its limit: 3 or 14 while the wheel
        // is fresh, then back to rest at exactly 4 or 12.
        m_game.Wheel(Middle, notches * 3);
        m_game.Wait(0.15);
        Assert.Equal(held, Camera.Size, 0.001);

        m_game.Wait(1);
        Assert.Equal(rest, Camera.Size);
        Assert.Equal(scale, m_game.Find<NeighborhoodSign>().Node.LocalScale.X, 0.001);
    }

    [Fact]
    public void FingersAndTheRightButtonZoomAndTheMiddleButtonPansUpAndDown()
    {
        var (size, position) = (Camera.Size, Position);
        m_game.Pinch(Middle, 200, 300);
        // The fingers spread from 200 to 300 pixels, a factor of 1.5, and the visible size shrinks
        // by the same factor.
        Assert.Equal(size / 1.5, Camera.Size, 0.01);

        m_game.Drag(MouseButton.Middle, Middle, Middle + new Int2(150, 60));
        Assert.Equal(position.X, Position.X, 0.01);
        // The sideways 150 pixels are ignored, and 60 pixels down move the camera by 120.
        // PixelsPerUnit is read after the pinch because the pan happens at that zoom.
        Assert.Equal(position.Y + 120 / Camera.PixelsPerUnit, Position.Y, 0.01);

        // The right button zooms by the distance to the centre: from 300 to 200 pixels is a factor
        // of 1.5 outwards, which undoes the pinch.
        m_game.Drag(MouseButton.Right, Middle + new Int2(300, 0), Middle + new Int2(200, 0));
        Assert.Equal(size, Camera.Size, 0.01);

        // Through the screen's centre, where the two fingers meet.
        m_game.Drag(MouseButton.Right, Middle + new Int2(100, 0), Middle);
        // The distance falls to 0, so no finite ratio exists. The size must still be a number
        // within the zoom limits.
        Assert.InRange(Camera.Size, 3, 14);
    }

    [Fact]
    public void GesturesOnAScreenOrUnderTheLockLeaveTheMapStill()
    {
        var before = (Position, Camera.Size);
        m_game.Tap("Battle");
        m_game.Wait(1);
        TryEveryGesture();
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        m_game.Resolve<CameraManager>().SetCameraLocked();
        TryEveryGesture();

        Assert.Equal(before, (Position, Camera.Size));

        void TryEveryGesture()
        {
            m_game.Drag(Middle, Middle + new Int2(80, 40));
            m_game.Drag(MouseButton.Middle, Middle, Middle + new Int2(0, 40));
            m_game.Pinch(Middle, 60, 120);
            m_game.Wheel(Middle, 2);
            m_game.Wait(0.5);
        }
    }

    [Fact]
    public void ASecondMoveEndsTheFirstWhereItIsAndTheZoomFinishesLast()
    {
        var (manager, start) = (m_game.Resolve<CameraManager>(), Position);
        List<string> finished = [];
        manager.MoveCamera(start + new Vector2(9, 0), onFinish: () => finished.Add("first"));
        m_game.Wait(0.1);
        manager.MoveAndZoom(start + new Vector2(0, 3), CameraZoom.Near, () => finished.Add("second"));
        // The second move starts from where the first was cut off. A jump to the first target
        // would show as 9.
        Assert.InRange(Position.X - start.X, 0, 2);

        m_game.Until(() => !manager.IsTweening());
        // The interrupted move still reports its finish. The second does not yet, since IsTweening
        // turns false when the move is done while the zoom still runs.
        Assert.Equal(["first"], finished);
        m_game.Until(() => finished.Count == 2);
        Assert.Equal((start + new Vector2(0, 3), manager.GetCameraZoom(CameraZoom.Near)), (Position, Camera.Size));
    }

    [Fact]
    public void ShortTablesFallBackAndSaySo()
    {
        m_game.ToleratesErrors = true;
        // Each lookup below misses its table, takes a fallback (5, 10 and 1) and logs one error,
        // hence the three errors.
        var manager = new CameraManager([5, 6], [], []);

        Assert.Equal(5, manager.GetCameraZoom(CameraZoom.Far));
        Assert.Equal(
            (10, 1),
            (manager.GetMovementSpeed(CameraTweenSpeed.Fast), manager.GetZoomSpeed(CameraTweenSpeed.Fast))
        );
        Assert.Equal(3, m_game.Errors.Count);
    }

    [Fact]
    public void AFrozenWorldIsAStillUntilItIsBroughtBack()
    {
        var still = m_game.Find<CameraBlurController>().m_rawImage;
        // Frozen first and live last, so the second round also proves that the world comes back.
        foreach (var isLive in (bool[])[false, true])
        {
            m_game.Resolve<SignalBus>().Fire(new OnCameraDataSignal(isLive));
            m_game.Step();
            Assert.Equal((isLive, !isLive), (Camera.Node.IsActive, still.Node.IsActive));
        }
        Assert.Equal(m_game.Runtime.ScreenSize / 2, still.Sprite!.Size);
    }

    [Fact]
    public void TheFieldOfViewFollowsTheWindowsShape()
    {
        // The values 1 to 6 are mere markers that tell which field was chosen. The ratio 2.2 lies
        // below 21:9, about 2.33, and must still pick the widest entry.
        var controller = new CameraFOVController
        {
            m_camera = Camera,
            m_fovAspect_4x3 = 1,
            m_fovAspect_3x2 = 2,
            m_fovAspect_16x10 = 3,
            m_fovAspect_16x9 = 4,
            m_fovAspect_18x9 = 5,
            m_fovAspect_21x9 = 6,
        };

        Assert.Equal(
            [1, 2, 3, 4, 5, 6],
            Array.ConvertAll([4 / 3f, 1.5f, 1.6f, 16 / 9f, 2, 2.2f], controller.FieldOfView)
        );
    }
}
