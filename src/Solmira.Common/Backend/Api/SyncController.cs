using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.SDK;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Reads the whole save at load and sends what has changed.</summary>
public sealed class SyncController
{
    /// <summary>The record that the player controller keeps; assigning null changes nothing.</summary>
    public Player? Player
    {
        get => CorvaneSDK.Player.Player;
        set => CorvaneSDK.Player.UpdatePlayerInstance(value);
    }

    public void Get(Action<SyncGetInfo.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new SyncGetInfo.Request(), onSuccess.After(response => Player = response?.Player), onFailure);

    public void Save(
        Player? player,
        PersistenceItem[] persistences,
        AttributeItem[] attrs,
        Action<SyncSaveProgress.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        bool forceSave = false
    ) =>
        DoRequest(
            new SyncSaveProgress.Request(player, persistences, attrs, forceSave),
            onSuccess.After(response => Player = response?.Player),
            onFailure
        );

    public void Confirm(
        DateTime lastSaveGame,
        Action<SyncConfirmCopy.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new SyncConfirmCopy.Request(lastSaveGame),
            onSuccess.After(response => Player = response?.Player),
            onFailure
        );

    public void Delete(Action<SyncDeletePlayer.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new SyncDeletePlayer.Request(), onSuccess, onFailure);
}
