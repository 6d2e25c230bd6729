namespace Solmira.Common.Platform.Push;

/// <param name="From">Who has sent it.</param>
public sealed record CloudMessage(string From, IReadOnlyDictionary<string, string> Data);

/// <summary>The service that brings push messages to this device. Its events come on the game's thread.</summary>
public interface ICloudMessaging
{
    /// <summary>Gives the token under which senders reach this device, also to those who subscribe late.</summary>
    event Action<string> TokenReceived;
    event Action<CloudMessage> MessageReceived;
}
