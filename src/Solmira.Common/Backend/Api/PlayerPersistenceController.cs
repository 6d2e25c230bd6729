using Corvane.Models.Entities;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Saved items key by key; the game reads another player's here for a visit.</summary>
public sealed class PlayerPersistenceController
{
    public void LoadAllPlayerPersistence(
        Action<GetPlayerPersistence.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetPlayerPersistence.Request(), onSuccess, onFailure);

    public void LoadAllPlayerPersistence(
        string playerId,
        Action<GetPlayerPersistenceFromRoute.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetPlayerPersistenceFromRoute.Request(playerId), onSuccess, onFailure);

    public void SavePlayerPersistence(
        Action<SavePlayerPersistence.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        bool forceSave,
        params PersistenceItem[] values
    ) => DoRequest(new SavePlayerPersistence.Request([.. values], forceSave), onSuccess, onFailure);

    public void DeletePlayerPersistence(
        Action<DeletePlayerPersistence.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        params PersistenceItem[] values
    ) => DoRequest(new DeletePlayerPersistence.Request([.. values]), onSuccess, onFailure);
}
