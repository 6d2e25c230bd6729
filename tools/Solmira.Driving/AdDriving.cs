using Solmira.Resort.Economy.Payments;

namespace Solmira.Driving;

/// <summary>An ad network that always has an ad, which is over at once.</summary>
internal sealed class InstantAds : IAdvertiseManager
{
    /// <summary>While set, every ad fails with it.</summary>
    public AdError? Failure { get; set; }

    /// <summary>The placements of the ads asked for so far.</summary>
    public List<string> Shown { get; } = [];

    public bool IsRewardedVideoAvailable => true;

    public bool CanShowAdPlacement(string placementName) => true;

    public bool IsAdActiveFromFirebase(string placementName) => true;

    public void ShowAd(string placementId, Action onAdSuccess, Action<AdError> onAdFailed)
    {
        Shown.Add(placementId);
        if (Failure is null)
            onAdSuccess();
        else
            onAdFailed(Failure);
    }
}

internal static class AdDriving
{
    extension(GameDriver game)
    {
        /// <summary>Gives ads to the screens that have not been opened yet, until the resort is left.</summary>
        public InstantAds ConnectAds()
        {
            var (ads, container) = (new InstantAds(), game.Runtime.Scenes.Active.Container);
            container.Unbind<IAdvertiseManager>();
            container.BindInstance<IAdvertiseManager>(ads);
            return ads;
        }
    }
}
