namespace Solmira.Common.Platform.Push;

/// <summary>Carries push messages between the local services.</summary>
public sealed class LocalCloudMessaging : ICloudMessaging
{
    public const string TOKEN = "this-device";

    // The token never changes, so there is nobody to remember.
    public event Action<string> TokenReceived
    {
        add => value(TOKEN);
        remove { }
    }

    public event Action<CloudMessage>? MessageReceived;

    public void Send(CloudMessage message) => Runtime.Current.Post(() => MessageReceived?.Invoke(message));
}
