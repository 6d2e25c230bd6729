using Solmira.Common.UI.Dialogs;

namespace Solmira.Resort.Friends.Account;

/// <summary>The message boxes of the sign-in buttons.</summary>
internal sealed class AccountDialogs(ScreenManager screenManager, GenericScreenController.Factory controllers)
{
    public void Show(GenericScreenData data, Action? onAfterHide = null) =>
        screenManager.GetScreen<GenericScreen>().Show(controllers.Create(data), onAfterHide: onAfterHide);

    /// <summary>Closes every screen, and shows the texts <paramref name="key"/>_title and <paramref name="key"/>_message.</summary>
    public void ShowAlone(string key, Action? onConfirm = null, Action? onCancel = null)
    {
        screenManager.CloseAllScreens();
        Show(new(onConfirm, onCancel, $"{key}_title", $"{key}_message", onCancel is null ? "button.ok" : ""));
    }
}
