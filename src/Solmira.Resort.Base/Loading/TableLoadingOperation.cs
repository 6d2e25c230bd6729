namespace Solmira.Resort.Loading;

/// <summary>A step that hands tables to a feature in one go.</summary>
internal abstract class TableLoadingOperation : SimpleLoadingOperation
{
    [Inject]
    private readonly ICacheManager m_cacheManager = null!;

    public override float Progress => 0;

    protected sealed override void Start(LoadingArguments args)
    {
        LoadTables();
        if (!IsDone)
            Succeed();
    }

    /// <summary>May end the step at once with <see cref="LoadingOperation.Fail"/>.</summary>
    protected abstract void LoadTables();

    /// <summary>A table that the feature cannot do without.</summary>
    protected List<T> Table<T>(string key) =>
        Find<T>(key) ?? throw new InvalidDataException($"The table \"{key}\" is missing.");

    protected List<T> TableOrEmpty<T>(string key) => Find<T>(key) ?? [];

    protected List<T>? Find<T>(string key)
    {
        List<T>? rows = null;
        m_cacheManager.TryGetLatestGameData(key, ref rows);
        return rows;
    }
}
