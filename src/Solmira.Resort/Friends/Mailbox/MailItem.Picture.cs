using Corvane.Http;
using Fennick.Modules.Requests;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Resort.Friends.Mailbox;

internal static class MailAssets
{
    extension(AssetService assets)
    {
        public Sprite? GetFallbackMailImage() => assets.GetSprite("UI/Screens/Mail/Sprites[inbox-picture1]");
    }
}

// The fallback stays until a picture has arrived, and for good if none does.
internal sealed partial class MailItem
{
    private const int OK = 200;
    private const int MAX_PICTURE_BYTES = 4 * 1024 * 1024;

    internal required Image m_picture;
    internal required Node m_loading;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private IWebRequest? m_download;

    protected override void OnUpdate()
    {
        if (m_download is { DownloadBytes: > MAX_PICTURE_BYTES })
            m_download.Abort();
    }

    protected override void OnDestroy() => ForgetDownload();

    private void ShowPicture(string? address)
    {
        ForgetDownload();
        m_picture.Sprite = m_assetService.GetFallbackMailImage();
        var url = string.IsNullOrEmpty(address) ? null : Browser.PageAddress(address, m_gameOptions);
        m_download = url is null ? null : Request.Get(url);
        m_loading.SetActive(m_download is not null);
        if (m_download is not null)
            WebRequestRunner.SendWebRequest(m_download, OnPictureAnswer);
    }

    private void ForgetDownload()
    {
        m_download?.Abort();
        m_download = null;
    }

    private void OnPictureAnswer(IWebRequest answer)
    {
        using (answer)
        {
            if (answer != m_download)
                return;
            m_download = null;
            m_loading.SetActive(false);
            if (answer.HasError)
                Log.Warning(answer.ErrorMessage);
            else if (answer.ResponseCode != OK)
                Log.Warning($"Status code expected to be '{OK}' but was '{answer.ResponseCode}'.");
            else if (Photo.Decode(answer.Uri.AbsolutePath, answer.DownloadData) is { } photo)
                m_picture.Sprite = photo;
            else
                Log.Warning($"{answer.Uri} is no picture that can be shown.");
        }
    }
}
