using Solmira.Common.UI.Dialogs;
using Solmira.Engine.Storage;

namespace Solmira.Common.Startup.Persistence;

/// <summary>Tells the player that something saved could be read neither on the device nor on the backend, and has begun anew.</summary>
internal sealed class LossNotice(
    List<ILocalDataPersistable> records,
    ILocalDataSaver device,
    SignalBus signalBus,
    I18N texts
) : IOnLoadComplete
{
    public void OnLoadComplete()
    {
        var told = Runtime.Current.Get<ToldLosses>();
        var isNew = records.FindAll(record => record.IsUnreadable && told.Keys.Add(record.Key)) is not [];
        if (!isNew && !(IsWholeSaveLost() && told.Keys.Add(Preferences.FILE_NAME)))
            return;
        signalBus.Fire(
            new ShowGenericScreenNonUISignal(
                GenericScreenData.Notice(texts, "screen.damaged_save", Runtime.Current.Host.DataFolder)
            )
        );
    }

    private bool IsWholeSaveLost() =>
        Preferences.Current.IsLost && device.GetString(ScheduledSaver.LAST_SAVE_KEY, "") == "";

    /// <summary>A record stays unreadable until it changes, and each scene loads it again.</summary>
    private sealed class ToldLosses
    {
        public HashSet<string> Keys { get; } = [];
    }
}
