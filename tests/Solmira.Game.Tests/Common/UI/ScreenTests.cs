using Solmira.Common.UI.Dialogs;

namespace Solmira.Game.Tests.Common.UI;

public sealed class ScreenTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: scene =>
    {
        Stage.Screens(scene);
        scene.Container.BindScreen<Plain>(() => Template(new Plain()));
        scene.Container.BindScreen<FirstQueued>(() =>
            Template(new FirstQueued { UseQueue = true, DestroyAfterHide = true })
        );
        scene.Container.BindScreen<SecondQueued>(() => Template(new SecondQueued { UseQueue = true }));
    });

    private readonly List<string> m_calls = [];

    public ScreenTests() => m_game.Step();

    private ScreenManager Screens => m_game.Resolve<ScreenManager>();
    private string Stack =>
        string.Join(", ", Screens.ScreensStack.Select(screen => $"{screen.Key} {screen.OrderInLayer}"));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void QueuedScreensTakeTurnsAndEscapeClosesFromTheTop()
    {
        Screens.GetScreen<Plain>().Show();
        var first = Screens.GetScreen<FirstQueued>();
        first.Show();
        Screens.GetScreen<SecondQueued>().Show();
        Assert.Equal("Plain 30, FirstQueued 60", Stack);

        PressEscape();
        Assert.Equal("Plain 30, SecondQueued 60", Stack);
        Assert.NotSame(first, Screens.GetScreen<FirstQueued>());

        PressEscape();
        Assert.Equal("Plain 30", Stack);
    }

    [Fact]
    public void ADoubleClickDoesItsWorkOnceEvenWhileTheGameIsPaused()
    {
        m_game.Resolve<TimeScaleService>().SetTimeScaler("pause", 0);
        Screens.GetScreen<Plain>().Show(onAfterHide: Note("closed"));
        m_game.Wait(0.5);
        var button = m_game.Find<Button>();
        button.Clicked += Note("clicked");
        var place = m_game.See().Examine(button.Node)!.Point;

        m_game.Tap(place);
        m_game.Tap(place);
        m_game.Wait(0.5);

        Assert.Equal(["clicked", "closed"], m_calls);
    }

    [Fact]
    public void AScreenReopenedFromItsCallbackKeepsTheNewCallbackForItsNextClose()
    {
        var screen = Screens.GetScreen<Plain>();
        screen.Show(onAfterHide: () => screen.Show(onAfterHide: Note("closed again")));

        PressEscape();
        Assert.Equal(("Plain 30", 0), (Stack, m_calls.Count));

        PressEscape();
        Assert.Equal(["closed again"], m_calls);
    }

    [Fact]
    public void ADialogShownFromADialogsButtonStaysOpenWithItsOwnTexts()
    {
        Ask(
            new(
                () => Ask(new(Note("second"), null, "Second", "", CloseByOverlay: false)),
                Note("cancelled"),
                "First",
                ""
            )
        );
        m_game.Tap("Confirm");
        m_game.Wait(0.5);
        m_game.Tap("5,5");
        m_game.Wait(0.5);
        Assert.True(m_game.Sees("Second"));
        Assert.False(m_game.Sees("Cancel"));

        m_game.Tap("Confirm");
        m_game.UntilGone("Second");
        Assert.Equal(["second"], m_calls);
    }

    [Fact]
    public void EscapeCancelsADialogOnceAndLeavesWhatItsCallbackShows()
    {
        Ask(new(null, () => Ask(new(null, Note("cancelled"), "Second", "")), "First", ""));
        m_game.Wait(0.5);

        PressEscape();
        Assert.True(m_game.Sees("Second"));

        m_game.Key(Key.Escape);
        PressEscape();
        Assert.Equal(("", "cancelled"), (Stack, Assert.Single(m_calls)));
    }

    [Fact]
    public void APressOfEscapeMeansOnlyWhatIsInFront()
    {
        Ask(new(null, Note("no"), "A question", ""));
        Screens.GetScreen<Plain>().Show();
        Tell("A notice");
        m_game.Wait(0.5);

        PressEscape();
        Assert.Equal("Generic 30, Plain 60", Stack);
        PressEscape();
        Assert.Equal(("Generic 30", "A notice"), (Stack, Assert.Single(m_calls)));
        PressEscape();
        Assert.Equal(["A notice", "no"], m_calls);
    }

    [Fact]
    public void MessagesAskedForWhileOneClosesTakeTurnsAfterIt()
    {
        string[] titles = ["First", "Second", "Third"];
        Ask(new(Note(titles[0]), null, titles[0], ""));
        m_game.Wait(0.5);
        m_game.Tap("Confirm");
        Ask(new(Note(titles[1]), null, titles[1], ""));
        Ask(new(Note(titles[2]), null, titles[2], ""));
        foreach (var title in titles[1..])
        {
            m_game.Until(title);
            m_game.Wait(0.5);
            m_game.Tap("Confirm");
        }
        Assert.Equal(titles, m_calls);
    }

    [Fact]
    public void AMessageCoveredByAnotherComesBackForItsAnswer()
    {
        Tell("First");
        Tell("Second");

        m_game.Tap("Confirm");
        m_game.UntilGone("Second");
        m_game.Tap("Confirm");
        m_game.UntilGone("First");

        Assert.Equal(["Second", "First"], m_calls);
    }

    [Fact]
    public void AQueuedScreenStaysUnderWhatWasOpenedOverIt()
    {
        Screens.GetScreen<SecondQueued>().Show();
        Screens.GetScreen<Plain>().Show();
        Ask(new(null, null, "On top", ""));

        PressEscape();

        Assert.Equal("SecondQueued 30, Plain 60", Stack);
    }

    [Fact]
    public void EnterClosesANoticeButAnswersNoQuestion()
    {
        Ask(new(Note("yes"), Note("no"), "A question", ""));
        m_game.Wait(0.5);
        m_game.Key(Key.Enter);
        m_game.Wait(0.5);
        Assert.Empty(m_calls);
        PressEscape();

        Ask(new(Note("read"), null, "A notice", ""));
        m_game.Wait(0.5);
        m_game.Key(Key.Enter);
        m_game.Wait(0.5);
        Assert.Equal(["no", "read"], m_calls);
    }

    private Action Note(string call) => () => m_calls.Add(call);

    private void Ask(GenericScreenData data) =>
        Screens
            .GetScreen<GenericScreen>()
            .Show(m_game.Resolve<GenericScreenController.Factory>().Create(data with { UseLocalizedText = false }));

    private void Tell(string title) =>
        m_game
            .Resolve<SignalBus>()
            .Fire(new ShowGenericScreenNonUISignal(new(Note(title), null, title, "", UseLocalizedText: false)));

    private void PressEscape()
    {
        m_game.Key(Key.Escape);
        m_game.Wait(0.5);
    }

    private static Node Template(Component screen) =>
        Kit.Screen(Kit.Scrim(), Kit.Dialog(Kit.CloseButton(out _).With(new UIScreenCloseButton())).Out(out var panel))
            .Popping(panel)
            .With(screen);

    private sealed class Plain : UIScreen<IScreenController>;

    private sealed class FirstQueued : UIScreen<IScreenController>;

    private sealed class SecondQueued : UIScreen<IScreenController>;
}
