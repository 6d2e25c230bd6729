/*
 * Acts on the verdict of the version match and compares no versions itself. Without a match the
 * step fails, and without a required update it succeeds. With one it fires a dialog and calls
 * neither Succeed nor Fail, which is what holds loading at this point.
 */
using Corvane.Models;
using Corvane.SDK;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Startup.Steps;

/// <summary>Sends an outdated build to the store. The step then never ends, so the game goes no further.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class CheckForUpgradeRequiredLoadingOperation(SignalBus signalBus, GameOptions options)
    : SimpleLoadingOperation
{
    private const string KEY = "loading_operation.check_for_upgrade";

    /// <summary>
    /// The step stays open for as long as the dialog does, so it must not be subject to a time
    /// limit.
    /// </summary>
    public override bool HasTimeout => false;
    public override string DisplayMessage => Texts.GetOrDefault(KEY, "Checking for new version...");
    public override string FailTitle => Texts.GetOrDefault($"{KEY}.title", "Checking for new version");
    public override string FailDescription => "Internal version verification error. Please contact support!";

    protected override void Start(LoadingArguments args)
    {
        if (CorvaneSDK.ApiMatchController.ApiVersion is not { } match)
            Fail("ApiMatch object from Corvane is null. Were the Corvane initialized before this?");
        else if (match.UpdateRequired)
            AskToUpdate();
        else
            Succeed();
    }

    /// <summary>
    /// The only action offered is the store page: there is no cancel callback, and the overlay does
    /// not close the dialog. Calling Succeed here would let an outdated build go on. The texts are
    /// resolved already, hence UseLocalizedText is false.
    /// </summary>
    private void AskToUpdate() =>
        signalBus.Fire(
            new ShowGenericScreenNonUISignal(
                new GenericScreenData(
                    () => Browser.Open(new Uri(options.AddressOf(HostPaths.STORE_PAGE))),
                    OnCancelCallback: null,
                    Texts.GetOrDefault($"{KEY}.upgrade_needed.title", "New version found!"),
                    Texts.GetOrDefault(
                        $"{KEY}.upgrade_needed.message",
                        "New version of the Fennick Solmira is available. Please go to the store and update your version."
                    ),
                    Texts.GetOrDefault($"{KEY}.upgrade_needed.button", "Go to store"),
                    UseLocalizedText: false,
                    CloseByOverlay: false
                )
            )
        );
}
