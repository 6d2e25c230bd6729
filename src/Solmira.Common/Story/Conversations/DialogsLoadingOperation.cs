using static Solmira.Common.Core.Content.CacheManagerExtensions;

namespace Solmira.Common.Story.Conversations;

/// <summary>Hands the conversations of the player's language, or else the English ones, to <see cref="DialogManager"/>.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE, GroupNames.FRIEND_LOAD)]
internal sealed class DialogsLoadingOperation(ICacheManager cache, DialogManager dialogManager) : LoadingOperation
{
    public override string FailTitle => "Failed to load dialogs file";
    public override string FailDescription => "There was an error getting dialogs file." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        yield return Wait.Frame;
        Dictionary<string, List<DialogMessage>> dialogues = [];
        if (
            !cache.TryGetLatestDialogueData(DeviceLanguage.Chosen.ToString(), ref dialogues)
            && !cache.TryGetLatestDialogueData(DEFAULT_LANGUAGE, ref dialogues)
        )
        {
            FailMessage = $"[DialogsLoadingOperation]: Couldn't find localization for language '{DEFAULT_LANGUAGE}'!";
            yield break;
        }
        dialogManager.Set([], dialogues);
        Succeed();
    }
}
