using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Retroactive;

namespace Solmira.Resort.Levels;

// The gift that comes with an update.
internal sealed partial class PlayerManager
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private List<VersionRewardInfo> m_versionRewards = [];

    [JsonProperty("last_played_version")]
    public int LastPlayedVersion { get; private set; }

    public void LoadVersionRewards(List<VersionRewardInfo> rows) => m_versionRewards = rows;

    public VersionRewardInfo? GetVersionInfoReward() =>
        m_versionRewards.Where(row => row.IsThisLevel(CurrentLevel)).MaxBy(row => row.Level);

    public void CheckVersionUpdate()
    {
        var version = int.Parse(BuildInfo.Version.Replace(".", ""));
        if (LastPlayedVersion >= version)
            return;
        UpdateRewardsVersion();
        (LastPlayedVersion, IsDirty) = (version, true);
    }

    public void UpdateRewardsVersion()
    {
        // The campaign's first save ends the first play, long before the resort is entered.
        if (LastPlayedVersion == 0 || CorvaneSDK.Player.Player is { IsFTUE: true })
            return;
        if (GetVersionInfoReward() is { Rewards: [_, ..] rewards })
            m_screenManager.GetScreen<UpdateRewardScreen>().Show(new(rewards));
        else
            Log.Warning("empty rewards in that version");
    }
}
