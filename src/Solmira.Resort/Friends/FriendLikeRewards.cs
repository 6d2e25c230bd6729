using Newtonsoft.Json;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Friends;

/// <summary>A row of the table "friend like rewards".</summary>
[StoredAs("FriendLikeRewards")]
internal sealed record FriendLikeRewards
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("rewards")]
    public List<Reward> Rewards { get; init; } = [];

    /// <summary>Whether the row is for whoever sends a like; otherwise it travels with the like as a gift.</summary>
    [JsonProperty("is_like_sent")]
    public bool IsLikeSent { get; init; }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class FriendLikeRewardsLoadingOperation(FriendModeManager friendMode) : TableLoadingOperation
{
    public override string FailTitle => Texts.Get("loading_operation.friend_like_loading_fail.title");
    public override string FailDescription => Texts.Get("loading_operation.friend_loading_fail.description");

    protected override void LoadTables() =>
        friendMode.LoadFriendLikeRewards(TableOrEmpty<FriendLikeRewards>("friend like rewards"));
}
