namespace Solmira.Resort.UI;

/// <summary>Plays the conversations that belong to no lesson and no quest.</summary>
internal interface IDialogService
{
    /// <param name="afterDialog">Runs at once if the tables lack the conversation.</param>
    void ShowDialog(string key, Action? afterDialog = null);
}
