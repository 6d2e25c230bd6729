namespace Solmira.Common.Platform.Ads;

/// <summary>Whoever supplies rewarded videos.</summary>
public interface IAdNetwork
{
    bool IsRewardedVideoAvailable { get; }

    void OnApplicationPause(bool isPaused);
}

/// <summary>It never has a video ready.</summary>
public sealed class LocalAdNetwork : IAdNetwork
{
    public bool IsRewardedVideoAvailable => false;

    public void OnApplicationPause(bool isPaused) { }
}
