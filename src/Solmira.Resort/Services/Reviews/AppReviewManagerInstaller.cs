using Solmira.Common.Platform.Reviews;

namespace Solmira.Resort.Services.Reviews;

internal sealed class AppReviewManagerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LocalReviewStore>();
        container.Bind<AppReviewManager, AndroidAppReviewManager>();
        container.BindScreen<RateMeScreen>(RateMeScreen.Template);
        container.BindClaimer<RateMeReward, RateMeRewardClaimer>();
    }
}
