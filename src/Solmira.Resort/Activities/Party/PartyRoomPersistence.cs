using Newtonsoft.Json;

namespace Solmira.Resort.Activities.Party;

internal interface IPartyRoomPersistence
{
    PartyRoom? PartyRoom { get; }

    void SetPartyRoom(PartyRoom? partyRoom);

    /// <summary>For a party that has changed in place.</summary>
    void SaveChanges();
}

[StoredAs("PartyRoomPersistence")]
internal sealed class PartyRoomPersistence : BasePersistable<PartyRoomPersistence>, IPartyRoomPersistence
{
    [JsonProperty("party_room")]
    public PartyRoom? PartyRoom { get; private set; }

    public void SetPartyRoom(PartyRoom? partyRoom) => (PartyRoom, IsDirty) = (partyRoom, true);

    public void SaveChanges() => IsDirty = true;
}
