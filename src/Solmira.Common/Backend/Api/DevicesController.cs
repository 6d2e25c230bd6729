/*
 * Looks up, updates, removes and migrates devices, with one request for each call. The methods do
 * not depend on each other and keep nothing from the answers.
 */
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The devices of the player's account.</summary>
public sealed class DevicesController
{
    public void GetDevice(string deviceId, Action<GetDevice.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetDevice.Request(deviceId), onSuccess, onFailure);

    /// <summary>
    /// Takes the player's id and not the device's, unlike GetDevice and RemoveDevice.
    /// </summary>
    public void UpdateDevice(
        string playerId,
        Action<UpdateDevice.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new UpdateDevice.Request(playerId), onSuccess, onFailure);

    public void RemoveDevice(
        string deviceId,
        Action<RemoveDevice.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new RemoveDevice.Request(deviceId), onSuccess, onFailure);

    /// <summary>
    /// Names the device and the social account with its platform. Whether to override is the
    /// caller's decision, and it goes into the request unchanged.
    /// </summary>
    public void MigrateDevice(
        string deviceId,
        string socialId,
        SocialMediaPlatform platform,
        bool overrideAccount,
        Action<MigrateAccountWithSocialId.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new MigrateAccountWithSocialId.Request(deviceId, socialId, platform, overrideAccount),
            onSuccess,
            onFailure
        );
}
