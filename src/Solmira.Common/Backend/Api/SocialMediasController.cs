using Corvane.Models.DTO;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Links between players and their social accounts.</summary>
public sealed class SocialMediasController
{
    public void Connect(
        string socialId,
        SocialMediaPlatform platform,
        Action<ConnectMedia.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new ConnectMedia.Request(socialId, platform), onSuccess, onFailure);

    public void Disconnect(
        string socialId,
        SocialMediaPlatform platform,
        Action<DisconnectSocialMedia.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new DisconnectSocialMedia.Request(socialId, platform), onSuccess, onFailure);

    public void Migrate(
        string socialId,
        SocialMediaPlatform platform,
        string playerId,
        Action<MigrateSocialMedia.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new MigrateSocialMedia.Request(socialId, platform, playerId), onSuccess, onFailure);

    public void GetPlayerMedias(Action<GetPlayerSocialMedias.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetPlayerSocialMedias.Request(), onSuccess, onFailure);

    public void GetPlayerIdsBySocialMedias(
        SocialMediaDTO[] medias,
        Action<GetPlayerIds.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetPlayerIds.Request(medias), onSuccess, onFailure);
}
