using Solmira.Common.Platform.Push;
using Solmira.Common.Services.Notifications;

namespace Solmira.Game.Tests.Common.Services;

public sealed class ReminderTests
{
    private static readonly string[] s_stalePlayer =
    [
        "The resort is open",
        "A quiet afternoon",
        "The guests are up",
        "A new day in Solmira",
        "Glof has counted the shells",
        "Your team has been training",
        "The hammock is free",
        "A postcard from the island",
        "The gulls ask about you",
        "All is well here",
    ];

    [Fact]
    public void LeavingSchedulesTenRemindersAndComingBackCancelsThem()
    {
        using var game = new GameDriver();
        game.PlayOnUntil(() => game.Runtime.Scenes.Active.Name == SceneNames.BATTLE);
        game.Find<PushNotificationManager>().OnApplicationPause(isPaused: true);
        Assert.Empty(Titles(game));
        game.Load();

        game.SetMinimised(true);
        Assert.Equal(s_stalePlayer, Titles(game));
        game.Sleep(TimeSpan.FromHours(5));
        game.SetMinimised(false);
        game.Wait(1);

        Assert.Equal("cancelAll", (string?)game.ReadJournal(LocalNotifications.FILE_NAME)[^1]["action"]);
        Assert.False(game.Sees(s_stalePlayer[0]));
        Assert.False(game.Find<PushNotificationManager>().HasNotificationScheduled);
        game.SetMinimised(true);
        game.SetMinimised(true);
        game.Find<PushNotificationManager>().OnApplicationPause(isPaused: true);
        Assert.Equal(30, Titles(game).Count);
    }

    [Fact]
    public void ATesterSeesTheNextReminderAtOnceAndThenItGoes()
    {
        using var game = GameDriver.Loaded();
        var manager = game.Find<PushNotificationManager>();
        game.ToleratesErrors = true;

        manager.PushInstantNotification();
        game.Until("The resort is open", timeout: 1);
        Assert.Contains(game.Errors, error => error.Message.Contains("] Notification scheduled to 1800 seconds"));
        game.UntilGone("The resort is open", timeout: 8);

        manager.PushInstantNotification();
        game.Until("A quiet afternoon", timeout: 1);
    }

    [Fact]
    public void AReminderTooCloseToAnotherIsDroppedAndDoesNotBlockTheNext()
    {
        using var game = new GameDriver();
        game.Server.Options.RemoteSettings["minimum_interval_between_notification"] = "20000";
        game.Load();
        var manager = game.Find<PushNotificationManager>();
        manager.ScheduleNotification("Never", "", 0);

        game.SetMinimised(true);
        Assert.Equal(s_stalePlayer.Where(title => title != "A quiet afternoon"), Titles(game));

        manager.CancelAllNotifications();
        manager.ScheduleReminder(ReminderKinds.BUILDING_FINISHED, 60);
        Assert.Equal("push_notification.building_finished.title", Titles(game)[^1]);
    }

    private static List<string?> Titles(GameDriver game) =>
        [
            .. from note in game.ReadJournal(LocalNotifications.FILE_NAME)
            where (string?)note["action"] == "send"
            select (string?)note["details"]!["Title"],
        ];
}
