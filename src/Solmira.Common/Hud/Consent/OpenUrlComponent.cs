using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Hud.Consent;

/// <summary>
/// Makes the button on its node open a web address, and takes the button away if there is none. Nothing calls this yet.
/// </summary>
/// <param name="firebaseKey">The remote setting that holds the address, if none is given directly.</param>
internal sealed class OpenUrlComponent(string directUrl = "", string firebaseKey = "") : Component
{
    // The remote settings cannot hold an empty text, so this word stands for one.
    private const string EMPTY_WORD = "empty";

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private Uri? m_url;

    public void OpenUrl()
    {
        if (m_url is not null)
            Browser.Open(m_url);
    }

    protected override void OnStart()
    {
        m_url = ChooseUrl();
        if (m_url is null)
        {
            Log.Warning($"The object {Node.Name} doesn't have a valid url.");
            Node.SetActive(false);
        }
        else if (Node.Find<Button>() is { } button)
            button.Clicked += OpenUrl;
    }

    private Uri? ChooseUrl()
    {
        var isDirect = directUrl != "";
        var address = isDirect || firebaseKey == "" ? directUrl : m_settings.Get("", firebaseKey, "");
        if (address.Contains(EMPTY_WORD) || !Uri.TryCreate(address, UriKind.Absolute, out var url))
            return null;

        return isDirect ? url : Browser.WebAddress(address);
    }
}
