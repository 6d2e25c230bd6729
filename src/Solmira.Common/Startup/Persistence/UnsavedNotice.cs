using Solmira.Common.UI.Dialogs;
using Solmira.Engine.Storage;

namespace Solmira.Common.Startup.Persistence;

/// <summary>Tells the player as soon as the disk takes no more saves, once for each time that it happens.</summary>
internal sealed class UnsavedNotice(SignalBus signalBus, I18N texts) : IOnLoadComplete
{
    public void OnLoadComplete() => Coroutiner.DoCoroutine(Watch());

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Until(static () => Preferences.Current.IsFailing);
            signalBus.Fire(
                new ShowGenericScreenNonUISignal(
                    GenericScreenData.Notice(texts, "screen.unsaved", Runtime.Current.Host.DataFolder)
                )
            );
            yield return Wait.Until(static () => !Preferences.Current.IsFailing);
        }
    }
}
