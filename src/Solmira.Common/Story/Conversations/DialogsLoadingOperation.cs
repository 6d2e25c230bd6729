using Solmira.Common.Startup.Content;

namespace Solmira.Common.Story.Conversations;

/// <summary>Hands the conversations of the player's language, or else the English ones, to <see cref="DialogManager"/>.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE, GroupNames.FRIEND_LOAD)]
internal sealed class DialogsLoadingOperation(ICacheManager cache, DialogManager dialogManager)
    : LanguageLoadingOperation<List<DialogMessage>>(nameof(DialogsLoadingOperation))
{
    public override string FailTitle => "Failed to load dialogs file";
    public override string FailDescription => "There was an error getting dialogs file." + TRY_AGAIN;

    protected override bool TryRead(string language, ref Dictionary<string, List<DialogMessage>> table) =>
        cache.TryGetLatestDialogueData(language, ref table);

    protected override void Use(Dictionary<string, List<DialogMessage>> table) => dialogManager.Set([], table);
}
