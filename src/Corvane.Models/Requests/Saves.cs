/*
 * Declares the calls that read, write, delete and copy a player's save. Those under "sync" deal
 * with the save as a whole, with its player record and attributes; those under "playerpersistence"
 * deal with the items alone, and those under "snapshots" with stored copies. Calls that share a
 * path are told apart by the verb, so a changed END_POINT must be changed in all of them. A
 * snapshot has to be created before its key can serve to read it or load it back.
 */
namespace Corvane.Models.Requests;

/// <summary>Reads everything the backend holds for the player.</summary>
public static class SyncGetInfo
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "sync";
        protected override Route Route => Route.Get(END_POINT);
    }

    /// <summary>
    /// The arrays may arrive as null, but the properties below turn that into empty arrays. Player
    /// has no such property and stays nullable, so a caller can loop over Events at once but must
    /// test Player.
    /// </summary>
    public sealed record Response(
        AttributeItem[]? Attributes,
        AttributeConfig[]? AttributesConfigs,
        EventPlayer[]? Events,
        Message[]? Messages,
        Player? Player,
        SpecialOffer[]? Offers,
        PersistenceItem[]? Persistences
    ) : CorvaneResponse
    {
        /// <summary>
        /// A property declared with a parameter's name takes the place of the one the record would
        /// generate. The initializer reads the constructor parameter, so null becomes an empty
        /// array and a given array is kept as the same instance. Without a setter, a with
        /// expression cannot change it.
        /// </summary>
        public AttributeItem[] Attributes { get; } = Attributes ?? [];
        public AttributeConfig[] AttributesConfigs { get; } = AttributesConfigs ?? [];
        public EventPlayer[] Events { get; } = Events ?? [];
        public PersistenceItem[] Persistences { get; } = Persistences ?? [];
        public SpecialOffer[] Offers { get; } = Offers ?? [];
        public Message[] Messages { get; } = Messages ?? [];
    }
}

/// <summary>Merges changed items and attributes into the save.</summary>
public static class SyncSaveProgress
{
    public sealed record Request(
        Player? Player,
        PersistenceItem[] Persistence,
        AttributeItem[]? Attributes,
        bool ForceSave
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "sync";
        /// <summary>
        /// Adds ForceSave to the query as forceSave, whereas SavePlayerPersistence names it
        /// m_forceSave in its serialized data.
        /// </summary>
        protected override Route Route => Route.Put(END_POINT).Query("forceSave", ForceSave);
    }

    public sealed record Response(Player? Player) : CorvaneResponse;
}

/// <summary>Says that an outdated device has stored the save as it stood at a time, and may write again if it still does.</summary>
public static class SyncConfirmCopy
{
    /// <summary>
    /// Holds the time of the copied save rather than a plain yes, so a save changed since can be
    /// told from the one the device stored.
    /// </summary>
    public sealed record Request(DateTime LastSaveGame) : CorvaneRequest<Response>
    {
        public const string END_POINT = "sync/confirmation";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response(Player? Player) : CorvaneResponse;
}

/// <summary>Deletes the save.</summary>
public static class SyncDeletePlayer
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "sync";
        protected override Route Route => Route.Delete(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Reads the player's own items.</summary>
public static class GetPlayerPersistence
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "playerpersistence";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_playerPersistences")] PersistenceItem[] PlayerPersistences)
        : CorvaneResponse;
}

/// <summary>Reads another player's items, for a visit.</summary>
public static class GetPlayerPersistenceFromRoute
{
    /// <summary>In bytes, keys included. All that the shop sells, set out on the map, takes 1.2 million.</summary>
    public const int LONGEST_SAVE = 2_000_000;

    /// <summary>
    /// PlayerId serves for the path; JsonIgnore leaves it out of the serialized record.
    /// </summary>
    public sealed record Request([property: JsonIgnore] string PlayerId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "playerpersistence/{playerId}";
        protected override Route Route => Route.Get(END_POINT, PlayerId);
    }

    public sealed record Response(
        [property: JsonProperty("m_playerId")] string PlayerId,
        [property: JsonProperty("m_playerPersistences")] PersistenceItem[] PlayerPersistences
    ) : CorvaneResponse;
}

/// <summary>Stores items one by one.</summary>
public static class SavePlayerPersistence
{
    public sealed record Request(
        [property: JsonProperty("m_playerPersistences")] List<PersistenceItem> PlayerPersistences,
        [property: JsonProperty("m_forceSave")] bool ForceSave
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "playerpersistence";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_lastSaveGame")] DateTime LastSaveGame) : CorvaneResponse;
}

/// <summary>Deletes items one by one.</summary>
public static class DeletePlayerPersistence
{
    public sealed record Request(
        [property: JsonProperty("m_playerPersistences")] List<PersistenceItem> PlayerPersistences
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "playerpersistence";
        /// <summary>
        /// The path holds no item key, so the list in the record is what says which items go.
        /// </summary>
        protected override Route Route => Route.Delete(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_isDelete")] bool IsDelete) : CorvaneResponse;
}

/// <summary>Stores a copy of the current save.</summary>
public static class CreateSnapshot
{
    public sealed record Request([property: JsonProperty("m_description")] string? Description)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "snapshots";
        protected override Route Route => Route.Post(END_POINT);
    }

    /// <summary>
    /// The key comes back as text, while GetSnapshotPersistence and LoadSnapshot take an int, so a
    /// caller must parse it before passing it on.
    /// </summary>
    public sealed record Response([property: JsonProperty("m_snapshotKey")] string SnapshotKey) : CorvaneResponse;
}

/// <summary>Reads a stored copy.</summary>
public static class GetSnapshotPersistence
{
    public sealed record Request(int SnapshotKey, string? SnapshotEnvironment) : CorvaneRequest<Response>
    {
        public const string END_POINT = "snapshots/persistence";
        /// <summary>
        /// Uses POST although it reads: the key and the environment are carried by the record and
        /// not by the path.
        /// </summary>
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(PersistenceItem[] Items) : CorvaneResponse;
}

/// <summary>Makes a stored copy the account's save.</summary>
public static class LoadSnapshot
{
    public sealed record Request(
        [property: JsonProperty("m_snapshotKey")] int SnapshotKey,
        [property: JsonProperty("m_snapshotEnvironment")] string? SnapshotEnvironment
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "snapshots";
        /// <summary>
        /// PUT loads a copy where POST on the same path creates one; loading replaces the account's
        /// save.
        /// </summary>
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_isLoaded")] bool IsLoaded) : CorvaneResponse;
}
