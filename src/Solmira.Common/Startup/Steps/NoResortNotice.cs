using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Startup.Steps;

/// <summary>Tells a player who is back in the battle scene that the resort could not be built.</summary>
internal sealed class NoResortNotice(SignalBus signalBus, I18N texts) : IOnLoadComplete
{
    public void OnLoadComplete()
    {
        if (LoadGameSceneLoadingOperation.TakeError() is not null)
            signalBus.Fire(new ShowGenericScreenNonUISignal(GenericScreenData.Notice(texts, "screen.no_resort")));
    }
}
