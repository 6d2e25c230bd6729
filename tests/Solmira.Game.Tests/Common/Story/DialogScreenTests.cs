using Solmira.Common.UI.Dialogs;

namespace Solmira.Game.Tests.Common.Story;

public sealed class DialogScreenTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    private DialogScreen Screen => m_game.Resolve<ScreenManager>().GetScreen<DialogScreen>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheBoxTurnsToTheSpeakerAndOnlyItsButtonsMoveTheConversationOn()
    {
        List<OnNextDialogSignal> read = [];
        m_game.Resolve<SignalBus>().Subscribe<OnNextDialogSignal>(read.Add);
        var endings = 0;
        m_game.ShowConversation("story.sneeze", () => endings++);
        m_game.Until("Pemba");
        var pemba = Screen.m_firstActorAvatar.ActorDialogView;
        Assert.Equal((1, false, true), Staging());

        m_game.Key(Key.Escape);
        m_game.Tap(new Int2(960, 100));
        m_game.Wait(1);
        Assert.Equal(["Map", "Dialog"], m_game.OpenScreens);
        Assert.Empty(read);

        m_game.Tap("Speech");
        Assert.Equal((-1, true, false), Staging());
        Assert.Equal(1, Math.Sign(Screen.m_text.Node.WorldScale.X));
        Assert.Same(pemba, Screen.m_firstActorAvatar.ActorDialogView);

        m_game.Wait(1);
        m_game.Key(Key.Space);
        m_game.Until("Mini dialog");
        Assert.False(m_game.Sees("Speech"));
        Assert.Equal(SortingLayers.TOOLTIP, Screen.Canvas.SortingLayer);

        m_game.Tap("OK");
        m_game.NextLine();
        Assert.Equal(["Map"], m_game.OpenScreens);
        Assert.Equal(1, endings);
        Assert.Equal([(1, 4), (2, 4), (3, 4), (4, 4)], read.Select(line => (line.Index, line.TotalDialogs)));
    }

    [Fact]
    public void AConversationShownOverAnotherBeginsAtItsFirstLine()
    {
        m_game.ShowConversation("story.toll");
        m_game.NextLine();
        m_game.NextLine();

        m_game.ShowConversation("quest.dialog_help.complete_deal_with_specific_product");

        m_game.Until(
            m_game
                .Resolve<DialogManager>()
                .GetDialogues("quest.dialog_help.complete_deal_with_specific_product")![0]
                .Message
        );
        Assert.False(m_game.Sees("OK"));
    }

    [Fact]
    public void ADoubleClickOnTheLastLineDoesNotReachTheMap()
    {
        m_game.ShowConversation("story.sneeze");
        var lines = m_game.Resolve<DialogManager>().GetDialogues("story.sneeze")!;
        while (Screen.CurrentDialog != lines[^1])
            m_game.NextLine();

        m_game.DoubleClick("Next");
        m_game.Wait(1);
        Assert.Equal(["Map"], m_game.OpenScreens);

        m_game.Tap("Play");
        Assert.Equal("CharacterSelection", m_game.OpenScreens[^1]);
    }

    [Fact]
    public void KeysTurnNoPageUnderANotice()
    {
        m_game.ShowConversation("story.sneeze");
        m_game.Resolve<SignalBus>().Fire(new ShowGenericScreenNonUISignal(new(() => { }, null, "A notice", "")));
        m_game.Wait(1);
        var line = Screen.CurrentDialog;

        m_game.Key(Key.Enter);
        Assert.Same(line, Screen.CurrentDialog);

        m_game.Tap("Confirm");
        m_game.UntilGone("Confirm");
        m_game.Key(Key.Enter);
        Assert.NotSame(line, Screen.CurrentDialog);
    }

    [Fact]
    public void AMissingConversationIsLoggedAndEnds()
    {
        m_game.ToleratesErrors = true;
        var hasEnded = false;

        m_game.ShowConversation("story.unwritten", () => hasEnded = true);
        m_game.Step(2);

        Assert.True(hasEnded);
        Assert.Equal(["Map"], m_game.OpenScreens);
        Assert.Equal("DIALOG NOT FOUND, DIALOG INDEX: 0", Assert.Single(m_game.Errors).Message);
    }

    [Fact]
    public void AHintThatHidesWithAClickLetsTheClickThrough()
    {
        DialogScreenController.Data hint = new(
            "quest.dialog_help.complete_deal_with_specific_product",
            new(0, -100),
            true,
            null,
            AnchorPoint.Top
        );
        Screen.Show(m_game.Resolve<DialogScreenController.Factory>().Create(hint));
        m_game.Wait(1);
        Assert.Equal(Screen.Node.Rect.Max.Y - 100, Screen.m_minidialogScreenContainer.LocalPosition.Y, 0.5);

        m_game.Visit("Play");

        Assert.False(m_game.IsInConversation);
        Assert.Equal("CharacterSelection", m_game.OpenScreens[^1]);
    }

    [Fact]
    public void AStillPortraitIsDimmedTooButOnlyARigFadesAndCallsBack()
    {
        AssetCatalogue.Current.AddTemplate(
            AssetService.ROOT + "actors/glof/prefabs/glof_dialog.prefab",
            () => ActorDialogView.Template(Art.Get("icons/person"))
        );
        m_game.ShowConversation("story.toll");
        m_game.Until("King Klak");
        var (still, rig) = (Screen.m_firstActorAvatar.ActorDialogView!, Screen.m_secondActorAvatar.ActorDialogView!);
        Assert.NotEqual(Color.White, still.m_picture!.Color);

        List<ActorDialogView> faded = [];
        still.FadeOutSkeleton(() => faded.Add(still));
        rig.FadeOutSkeleton(() => faded.Add(rig));
        Assert.Empty(faded);
        m_game.Wait(0.6);
        Assert.Equal([rig], faded);
    }

    private static bool IsDimmed(DialogScreenAvatar avatar) =>
        avatar.ActorDialogView!.m_actorSkeletonGraphic!.Color != Color.White;

    private (int Facing, bool IsFirstDimmed, bool IsSecondDimmed) Staging() =>
        (
            (int)Screen.m_dialogBoxContainer.LocalScale.X,
            IsDimmed(Screen.m_firstActorAvatar),
            IsDimmed(Screen.m_secondActorAvatar)
        );
}
