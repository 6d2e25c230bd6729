using Newtonsoft.Json.Linq;
using Solmira.Resort.Friends;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckMail()
    {
        var rows = files.Table<FriendLikeRewards>("friend like rewards");
        Require(
            rows.DistinctBy(row => row.IsLikeSent).Count() == 2,
            "likes need rewards for senders and for receivers"
        );
        foreach (var row in rows.Where(row => !row.IsLikeSent))
            Require(
                row.Rewards.TrueForAll(reward => reward is ItemReward gift && IsItem($"{gift.ItemId}")),
                $"only known items can travel with the like {row.Key}"
            );

        var letters = files.Json("config/mail");
        RequireUnique("letter", letters.Select(letter => (string)letter["Key"]!));
        foreach (var letter in letters)
        {
            var gifts = (letter["Gifts"] as JObject ?? []).Properties().ToList();
            Require(gifts.TrueForAll(gift => IsItem(gift.Name)), $"the letter {letter["Key"]} names an unknown item");
            Require(gifts is [] || letter["Link"] is null, $"the gifts of the letter {letter["Key"]} hide its link");
        }

        bool IsItem(string id) => m_items.Exists(item => $"{item.Id}" == id);
    }
}
