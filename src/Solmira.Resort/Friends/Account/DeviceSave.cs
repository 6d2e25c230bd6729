namespace Solmira.Resort.Friends.Account;

/// <summary>Gives up the save on this device, once the backend has agreed.</summary>
internal sealed class DeviceSave
{
    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject]
    private readonly FacebookManager m_facebookManager = null!;

    /// <summary>The scene plays on, but is never saved again.</summary>
    public void Erase()
    {
        m_saver.LockSaveForGood();
        m_facebookManager.Logout();
        FennickPlayerPrefs.DeleteAll();
    }

    public void EraseAndRestart()
    {
        Erase();
        Runtime.Current.Scenes.Load(SceneNames.LOADING);
    }
}
