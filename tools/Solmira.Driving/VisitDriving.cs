using Solmira.Resort.Friends;
using Solmira.Resort.Friends.Likes;
using Solmira.Resort.Friends.Mailbox;
using Solmira.Resort.Friends.Messages;

namespace Solmira.Driving;

/// <summary>Visits other resorts, likes them, and sees to the post.</summary>
internal static class VisitDriving
{
    private const int SHOWPLACE = 1476;

    /// <summary>The player id of one of the island's residents.</summary>
    public static string ResidentId(int number) => $"00000000-0000-0000-0000-{number:D12}";

    extension(GameDriver game)
    {
        public FriendModeManager Visits => game.Resolve<FriendModeManager>();
        public List<LikeBallon> LikeBalloons => game.Runtime.Scenes.FindAll<LikeBallon>();
        public List<MailItem> Letters => game.Runtime.Scenes.FindAll<MailItem>();

        public void VisitPlayer(string playerId) => game.ChangeCity(() => game.Visits.LoadGameAsFriendMode(playerId));

        /// <summary>The resort that belongs to no player.</summary>
        public void VisitShowplace() => game.ChangeCity(() => game.Visits.LoadGameAsFriendMode("", SHOWPLACE, "live"));

        public void GoHome()
        {
            game.ChangeCity(() => game.Tap("FriendInfo/Home"));
            game.Wait(0.5);
        }

        /// <summary>From a visit on which the player has just set off, if they have.</summary>
        public void ReturnFromVisit()
        {
            if (!game.Visits.IsFriendMode)
                return;
            game.Wait(0.5);
            game.Until(() => game.IsInResort);
            game.GoHome();
        }

        public void LikeResort()
        {
            game.Tap("FriendInfo/Like");
            game.Wait(0.5);
        }

        /// <summary>Without waiting for the next round.</summary>
        public void FetchMessages()
        {
            game.Resolve<MessageManager>().FetchMessages();
            game.Wait(0.2);
        }

        public void Pop(LikeBallon balloon)
        {
            game.LookAt(balloon.Node.Position);
            game.Tap(balloon.m_button);
            game.Wait(0.5);
        }

        /// <summary>Has the backend hear of a level, and brings the letters that wait for it.</summary>
        public void ReceiveMailOf(int level)
        {
            game.Levels.DebugPlayerLevelUp(level);
            game.Saver.TrySaveLocalAndServer();
            game.Wait(0.5);
            game.FetchMessages();
        }

        public void OpenMail()
        {
            game.Tap("Hud/Mail");
            game.Wait(1);
        }

        /// <summary>Scrolls the open mail box to a letter.</summary>
        public MailItem FindLetter(string title)
        {
            var letter = game.Letters.Single(letter => letter.Message!.Title == title);
            var list = game.Find<MailScreen>().m_list;
            for (
                var tries = 0;
                tries < 40
                    && letter.Node.CenterOnWorld().Y - list.Node.CenterOnWorld().Y is var off
                    && !IsWhollyIn(letter.Node, list.Node);
                tries++
            )
            {
                game.Wheel(list, MathF.Sign(off));
                game.Wait(0.3);
            }
            return letter;
        }
    }

    private static bool IsWhollyIn(Node row, Node list) =>
        list.Rect.Contains(list.ToLocal(row.ToWorld(row.Rect.Min)))
        && list.Rect.Contains(list.ToLocal(row.ToWorld(row.Rect.Max)));
}
