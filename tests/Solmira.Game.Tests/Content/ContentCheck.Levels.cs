using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Retroactive;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckLevels()
    {
        var (levels, resortLevels) = (files.Table<PlayerLevel>("level up"), files.Table<ResortLevel>("resort level"));
        CheckLevelOrder("level", levels);
        CheckLevelOrder("resort level", resortLevels);
        Require(resortLevels[0].Rewards is [], "resort level 1 is never paid");
        Require(levels[0].Rewards.TrueForAll(reward => reward.IsRetroactive), "level 1 pays only what is retroactive");
        Require(
            levels[^1].Rewards.TrueForAll(reward => reward is ItemReward { IsRetroactive: false }),
            "the last level can be passed again, so it must pay nothing once"
        );
        foreach (var level in levels)
            Require(
                level.Rewards.OfType<FeatureUnlockReward>().All(reward => reward.IsRetroactive),
                $"level {level.CurrentLevel}: a feature must be retroactive"
            );
        var guilds = levels.Find(level =>
            level.Rewards.OfType<FeatureUnlockReward>().Any(feature => feature.FeatureKey == FeatureKeys.GUILD)
        );
        Require(
            files.Texts["floating_text.guild.unavailable"].Contains($"level {guilds?.CurrentLevel} "),
            "the campaign's map names another level for guilds"
        );
        Require(
            (string?)files.Json("config/remote-settings")["level_range_block_xp"] == "[]",
            "every level must take experience"
        );
        Require(
            files.Table<Feature>("feature").Select(row => row.Key).Order().SequenceEqual(FeatureKeys.All.Order()),
            "the table of features must hold each feature once"
        );
        RequireTexts("reward.name.", [.. FeatureKeys.All]);
        RequireTexts("reward.description.", [.. FeatureKeys.All]);
        var avatars = files.Table<ProfileAvatarData>("profileavatar");
        CheckAvatars(avatars);
        CheckBadges(resortLevels.Count);
        CheckLevelRewards(
            [
                .. levels.Concat<Level>(resortLevels).SelectMany(level => level.Rewards),
                .. files.Table<VersionRewardInfo>("versionrewards").SelectMany(row => row.Rewards),
                .. files.Table<SocialRewardInfo>("socialrewards").SelectMany(row => row.LoginRewards),
            ],
            avatars
        );
    }

    private void CheckLevelOrder(string what, IEnumerable<Level> rows)
    {
        foreach (var (index, row) in rows.Index())
            Require(
                row.CurrentLevel == index + 1 && row.Experience > 0,
                $"{what} {index + 1} is out of order or takes nothing"
            );
    }

    private void CheckLevelRewards(List<Reward> rewards, List<ProfileAvatarData> avatars)
    {
        var keys = rewards.Where(reward => reward.IsRetroactive).Select(reward => reward.Key).ToList();
        Require(!keys.Exists(string.IsNullOrEmpty), "a retroactive reward needs a key");
        RequireUnique("retroactive key", keys);
        foreach (var reward in rewards)
            Require(
                reward switch
                {
                    ItemReward item => item.Quantity > 0 && m_items.Exists(row => row.Id == item.ItemId),
                    FeatureUnlockReward feature => FeatureKeys.All.Contains(feature.FeatureKey),
                    ProfileAvatarReward avatar => avatars.Exists(row => row.Key == avatar.Key),
                    _ => true,
                },
                $"a level's {reward.RewardType} {reward.Key} gives nothing"
            );
    }

    private void CheckBadges(int resortLevels)
    {
        var badges = files.Table<LevelBadge>("level badge");
        var ranks = badges.Select(badge => badge.BadgeType).Distinct().ToList();
        Require(
            badges
                .Select(badge => (badge.Level, badge.RomanNumber))
                .SequenceEqual(Enumerable.Range(0, resortLevels).Select(i => (i + 1, new string('I', i % 3 + 1)))),
            "each resort level needs its badge, from I to III within a rank"
        );
        Require(ranks is ["copper", _, _], "the hall has three ranks, from copper");
        Require(
            ranks.TrueForAll(rank => ranks.Count(other => other.Contains(rank)) == 1),
            "a rank's name contains another's"
        );
        RequireTexts("word.", [.. ranks]);
        badges.ForEach(badge => RequirePicture($"resort/ranks/{badge.Picture}"));
    }

    private void CheckAvatars(List<ProfileAvatarData> avatars)
    {
        RequireUnique("avatar id", avatars.Select(avatar => avatar.ID));
        Require(
            avatars.Exists(row => row is { ID: 0, Key: ProfileAvatarPersistence.DEFAULT_AVATAR_KEY, IsUnlocked: true }),
            "avatar 0 must be the default one, and unlocked"
        );
        foreach (var avatar in avatars)
        {
            RequirePicture($"resort/avatars/{avatar.Key}");
            RequireTexts($"avatar_{avatar.Key}_", "title", "description");
            Require(
                avatar.ItemRequirementKey is null
                    || (avatar.Price > 0 && m_items.Exists(item => item.Key == avatar.ItemRequirementKey)),
                $"avatar {avatar.Key} needs a price in an item"
            );
        }
    }
}
