namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The profile, the friends and the account.</summary>
internal sealed class FriendPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour("friends-profile", Profile),
            ResortPage.Tour("friends-social", Social),
            ResortPage.Tour("friends-account", Account),
        ];

    private static void Profile(GameDriver game, Action<string> shoot)
    {
        game.GainXp(12);
        game.OpenProfile();
        shoot("own");
        game.TapAndWait("EditName");
        game.Type("Wilhelmina Wavewatch");
        shoot("rename");
        game.TapAndWait("Confirm");
        game.TapAndWait("ChangeAvatar");
        game.TapAndWait("female_profile");
        shoot("avatars");
        game.StartOfflineEvent("blossom_festival", minutes: 3000);
        game.Give("hard_currency", 100);
        game.TapAndWait("avatar_blossom");
        game.TapAndWait("BuyAvatar");
        shoot("avatar-of-event");
    }

    private static void Social(GameDriver game, Action<string> shoot)
    {
        game.Levels.DebugPlayerLevelUp(9);
        game.RestartInResort();
        for (var screen = 0; screen < 6; screen++)
        {
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(1);
        }
        shoot("hud");
        game.OpenFriends();
        shoot("alone");
        game.TapAndWait("FriendsLogin");
        shoot("login");
        game.TapAndWait("LoginContinue");
        shoot("welcome");
        game.PassWelcome();
        shoot("friends");
        game.ChangeCity(() => game.Tap(game.FriendCards[0].VisitFriendButton));
        game.Wait(1);
        shoot("visit");
        game.TapAndWait("HostPortrait");
        shoot("visited-profile");
    }

    private static void Account(GameDriver game, Action<string> shoot)
    {
        using (var owner = GameDriver.InResort(new() { Server = new Uri(game.Server.Address) }))
        {
            owner.BeKnownAs("shared");
            owner.Tap("Settings");
            owner.LogIn();
            owner.Levels.DebugPlayerLevelUp(14);
            owner.Saver.TrySaveLocalAndServer();
            owner.Wait(1);
        }
        game.ToleratesErrors = true; // The refused link is logged, and so is that the help desk files no request.
        game.BeKnownAs("shared");
        game.TapAndWait("Settings");
        shoot("settings");
        game.LogIn();
        shoot("two-saves");
        game.Key(Key.Escape);
        game.TapAndWait("Settings");
        game.TapAndWait("DeleteAccount");
        shoot("delete");
        game.Type("delete");
        game.TapAndWait("Confirm");
        shoot("deleted");
    }
}
