using Solmira.Common.Services.HelpDesk;
using Solmira.Common.Startup.Content;

namespace Solmira.Resort.Hud.Settings;

/// <summary>What the help desk asks for: the device's id and the build, each copied by a tap, and the way to the desk.</summary>
internal sealed class InformationContainer : Component
{
    internal required Label m_deviceId;
    internal required Label m_buildingInfo;
    internal required Button m_deviceIdButton;
    internal required Button m_buildInfoButton;
    internal required Button m_supportButton;

    [Inject]
    private readonly HelpshiftCustomManager m_helpshiftCustomManager = null!;

    private string m_id = "";
    private bool m_isLoaded;

    public void UpdateInfo()
    {
        m_id = FennickPlayerPrefs.GetPlayerUniqueIdentifier();
        m_buildingInfo.Text = $"{BuildInfo.Version} @ {BucketInfo.GetBucket(out m_isLoaded)}";
        m_deviceId.Text = $"Device Id: {m_id}";
    }

    public void GetDeviceIDOnClipboard() => m_id.CopyToClipboard();

    public void GetBuildInfoOnClipboard() => m_buildingInfo.Text.CopyToClipboard();

    public void ShowHelpshiftFAQ() => m_helpshiftCustomManager.ShowHelpshiftFAQ();

    protected override void OnStart()
    {
        m_deviceIdButton.Clicked += GetDeviceIDOnClipboard;
        m_buildInfoButton.Clicked += GetBuildInfoOnClipboard;
        m_supportButton.Clicked += ShowHelpshiftFAQ;
        UpdateInfo();
    }

    protected override void OnLateUpdate()
    {
        if (!m_isLoaded)
            UpdateInfo();
    }
}
