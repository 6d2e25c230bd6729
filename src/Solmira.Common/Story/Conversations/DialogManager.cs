using DialogueTable = System.Collections.Generic.Dictionary<
    string,
    System.Collections.Generic.List<Solmira.Common.Story.Conversations.DialogMessage>
>;

namespace Solmira.Common.Story.Conversations;

/// <summary>Every conversation of the game, by its key.</summary>
internal sealed class DialogManager
{
    private DialogueTable m_systemLanguageDialogMessages = [];
    private DialogueTable m_deafultLanguageDialogMessages = [];

    public void Set(DialogueTable systemLanguageDialogues, DialogueTable defaultLanguageDialogues)
    {
        ArgumentNullException.ThrowIfNull(systemLanguageDialogues);
        ArgumentNullException.ThrowIfNull(defaultLanguageDialogues);
        m_systemLanguageDialogMessages = systemLanguageDialogues;
        m_deafultLanguageDialogMessages = defaultLanguageDialogues;
    }

    public IReadOnlyList<DialogMessage>? GetDialogues(string key) =>
        m_systemLanguageDialogMessages.GetValueOrDefault(key) ?? m_deafultLanguageDialogMessages.GetValueOrDefault(key);

    public bool ContainsDialogKey(string key) => GetDialogues(key) is not null;

    /// <summary>Whether any line is a plain mini dialog; one that waits for its OK button does not count.</summary>
    public bool IsMiniDialog(string key) =>
        GetDialogues(key)?.Any(line => line.DialogType == DialogType.MiniDialog) == true;
}
