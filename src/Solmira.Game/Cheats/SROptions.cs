using System.ComponentModel;
using Corvane.SDK;
using Solmira.Common.Debugging;

namespace Solmira.Game.Cheats;

/// <summary>
/// What a tester can look up and change from the panel. It lasts for the run and acts on the services of the scene in
/// front; an option whose service that scene lacks does nothing.
/// </summary>
internal sealed partial class SROptions : INotifyPropertyChanged, IDisposable
{
    private const string GENERAL = "General";

    private readonly DebugPanel m_panel;

    public SROptions(DebugPanel panel)
    {
        m_panel = panel;
        panel.AddOptions(this);
        Runtime.Current.Scenes.SceneLoaded += KeepTimeScale;
    }

    public event PropertyChangedEventHandler? PropertyChanged;

    /// <summary>The id that the help desk asks for. The one that opens the account is never shown.</summary>
    [Option(GENERAL)]
    public string DeviceId => FennickPlayerPrefs.GetPlayerUniqueIdentifier();

    private static ScheduledSaver? Saver => Find<ScheduledSaver>();

    [Option(GENERAL)]
    public void CopyDeviceId() => DeviceId.CopyToClipboard();

    /// <summary>Deletes the player and the device's save, and begins anew.</summary>
    [Option(GENERAL)]
    public void Reset()
    {
        var locked = Saver is { CanSave: true } saver ? saver : null;
        locked?.LockSave();
        if (Find<PlayerPersistenceManager>() is { } persistence)
            persistence.DeletePlayer(_ => ClearCache(), Unlock);
        else
            CorvaneSDK.Player.DeletePlayer(
                _ => ClearCache(),
                error =>
                {
                    LogFailure(error);
                    Unlock();
                }
            );
        m_panel.Hide();

        // Or all further play would be lost.
        void Unlock() => locked?.UnlockSave();
    }

    [Option(GENERAL)]
    public void Reload()
    {
        Find<LoadingSettings>()!.ForgetArgs();
        Runtime.Current.Scenes.Load(SceneNames.LOADING);
        m_panel.Hide();
    }

    /// <summary>Forgets all that the device has stored, so that the next start takes the backend's save.</summary>
    [Option(GENERAL)]
    public void ClearCache()
    {
        Saver?.LockSaveForGood();
        FennickPlayerPrefs.DeleteAll();
        Reload();
    }

    [Option(GENERAL)]
    public void ClearServer()
    {
        Find<PlayerPersistenceManager>()?.DeletePlayer(_ => Reload());
        m_panel.Hide();
    }

    [Option(GENERAL)]
    public void ForceLocalSave() => Saver?.ExecuteLocalSaveLogic(nameof(ForceLocalSave));

    [Option(GENERAL)]
    public void ForceSave() => Saver?.TrySaveLocalAndServer();

    public void Dispose()
    {
        Runtime.Current.Scenes.SceneLoaded -= KeepTimeScale;
        ReleaseTexture();
    }

    private static T? Find<T>()
        where T : class => Runtime.Current.Scenes.Active.Container.TryResolve<T>();

    private static void LogFailure(CorvaneError error) => Log.Error($"[Request]: Error: {error.Message}");
}
