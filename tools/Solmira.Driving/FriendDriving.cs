using Corvane.SDK;
using Newtonsoft.Json.Linq;
using Solmira.Common.Platform.SignIn;
using Solmira.Engine.Storage;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Friends.Social;

namespace Solmira.Driving;

/// <summary>Sees to the profile, the friends and the account.</summary>
internal static class FriendDriving
{
    extension(GameDriver game)
    {
        public string LoginFile => Path.Combine(game.DataDir, LocalFriendsLogin.FILE_NAME);

        public bool IsAtHome => game.IsInResort && !game.Visits.IsFriendMode;

        /// <summary>Of the open social screen, without that of the resort which belongs to no player.</summary>
        public List<SocialFriendView> FriendCards =>
            game.Runtime.Scenes.FindAll<SocialFriendView>().FindAll(card => !card.IsNpc);

        public void OpenProfile() => game.TapAndWait("Hud/Profile");

        public void OpenAvatars()
        {
            game.OpenProfile();
            game.TapAndWait("ChangeAvatar");
        }

        public AvatarView AvatarCard(string key) =>
            game.Runtime.Scenes.FindAll<AvatarView>().Single(card => card.Data.Key == key);

        /// <summary>From the open profile.</summary>
        public void Rename(string name)
        {
            game.TapAndWait("EditName");
            game.Retype(name);
            game.TapAndWait("Confirm");
        }

        /// <summary>Replaces the text of the screen's one field.</summary>
        public void Retype(string text) => game.FillIn("Field", text);

        /// <summary>Grants the feature first, out of nowhere.</summary>
        public void OpenFriends()
        {
            game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.SOCIAL });
            game.TapAndWait("Hud/Friends");
        }

        /// <summary>Writes who the player is to the local login, and whom they know.</summary>
        public void BeKnownAs(string socialId, params string[] friends) =>
            File.WriteAllText(game.LoginFile, JObject.FromObject(new { Id = socialId, Friends = friends }).ToString());

        /// <summary>From the open settings or social screen, as far as the welcome.</summary>
        public void LogIn()
        {
            game.Tap("FriendsLogin");
            game.TapAndWait("LoginContinue");
        }

        /// <summary>Closes the welcome, and opens the gift if one follows.</summary>
        public void PassWelcome()
        {
            game.TapAndWait("Confirm");
            if (game.IsGiftShown)
                game.OpenGift();
        }

        /// <summary>
        /// Saves and starts again on a device that has nothing but the player's sign-in, as far as the choice between the
        /// two saves, which comes as its new resort is entered.
        /// </summary>
        public void RestartOnNewDevice()
        {
            game.Saver.ExecuteServerSaveLogic(nameof(FriendDriving), null);
            game.Until(() => game.IsSynced);
            game.Quit();
            File.Delete(Path.Combine(game.DataDir, DeviceIdentity.FILE_NAME));
            foreach (var file in Directory.GetFiles(game.DataDir, $"{Preferences.FILE_NAME}*"))
                File.Delete(file);
            game.Restart();
            (game.Server.Options.TrustSocialIds, game.Server.Options.OwnerIdFile) = (true, null);

            // That the sign-in belongs to another player is logged as an error.
            game.ToleratesErrors = true;
            game.Load();
            game.ToleratesErrors = false;
            game.EnterResort();
            while (game.FollowStory()) { }
            game.Until(() => game.Sees("CloudSave"));
        }
    }
}
