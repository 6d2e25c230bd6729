using Corvane.Models.Entities;

namespace Solmira.Common.Startup.Persistence;

/// <summary>State that outlives a run. The scene's saver and its loading group handle everything bound as this.</summary>
[Collected]
public interface ILocalDataPersistable
{
    /// <summary>The name on the device and on the backend.</summary>
    string Key { get; }

    /// <summary>What <see cref="Save"/> would write now.</summary>
    string SerializedData { get; }

    /// <summary>Set by the feature whenever it changes saved state, and cleared by the saver.</summary>
    bool IsDirty { get; set; }

    /// <summary>The device's copy could not be read, so the object does not stand for it.</summary>
    bool IsUnreadable { get; }

    /// <summary>Fills the object from the device, if the device holds it. Collections are appended to.</summary>
    void PopulateIfReady();

    /// <summary>Throws if the text cannot be read.</summary>
    void Populate(string serializedData);

    bool Save();

    List<PersistenceItem> GetDirtyDataForServer();

    /// <summary>The backend has accepted what <see cref="GetDirtyDataForServer"/> handed out.</summary>
    void ClearDirtyDataForServer();
}

/// <summary>A record that needs more of its scene than there is when the others are filled, and has a step of its own.</summary>
public interface IPopulatedLater;

/// <summary>Saves the marked members of <typeparamref name="T"/> as one JSON text under its <see cref="StoredAsAttribute"/> name.</summary>
public abstract class BasePersistable<T> : ILocalDataPersistable
    where T : BasePersistable<T>
{
    [Inject]
    private readonly IJsonNetConverter m_jsonNetPersistableConverter = null!;

    [Inject]
    private readonly ILocalDataSaver m_localDataSaver = null!;

    public virtual string Key => field ??= StoredTypeNames.NameOf(typeof(T));
    public virtual string SerializedData => m_jsonNetPersistableConverter.Serialize(this);
    public virtual bool IsDirty { get; set; }
    public bool IsUnreadable { get; private set; }
    public virtual bool ReadyToPopulate => LocalDataSaver.Exists(Key);

    protected virtual ILocalDataSaver LocalDataSaver => m_localDataSaver;

    public virtual void Populate(string serializedData) => m_jsonNetPersistableConverter.Populate(this, serializedData);

    public virtual void PopulateIfReady()
    {
        if (!ReadyToPopulate)
            return;
        try
        {
            Populate(LocalDataSaver.GetString(Key, ""));
        }
        catch (Exception exception)
        {
            IsUnreadable = true;
            Log.Exception(exception);
            Log.Error($"Error populating persistence: {Key} from {nameof(FennickPlayerPrefs)}");
            SetAside.Keep(Key, LocalDataSaver.GetString(Key, ""));
        }
    }

    public virtual bool Save() => LocalDataSaver.Save(Key, SerializedData);

    public virtual List<PersistenceItem> GetDirtyDataForServer() => [new(Key, SerializedData)];

    public virtual void ClearDirtyDataForServer() { }
}
