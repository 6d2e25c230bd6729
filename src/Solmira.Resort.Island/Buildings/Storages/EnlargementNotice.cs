using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;

namespace Solmira.Resort.Buildings.Storages;

/// <summary>Tells of a storage that is being enlarged. The storages have no tiles, so the island shows no site for them.</summary>
internal sealed class EnlargementNotice : Component
{
    private static readonly TextStyle s_words = Theme.Small with { Size = 23 };

    internal required Label m_text;
    internal required Countdown m_countdown;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    private IBuilding? m_storage;

    /// <summary>The barn finishes the shed first, and until then a tap on it does nothing for the warehouse.</summary>
    private bool IsWaitingForShed =>
        m_storage!.ModelKey != StorageKeys.SHED
        && m_buildingService.FetchFirstBuildingByModelKey(StorageKeys.SHED)
            is { IsUpgrading: true, IsUpgradeComplete: false };

    public static Node Template(out EnlargementNotice notice) =>
        Kit.Row(
                Kit.Icon("resort/icons/hammer", 48),
                Kit.Column(Kit.Text(s_words, out var text), ResortKit.Clock(out var countdown, s_words)).Gap(0)
            )
            .Named("Enlargement")
            .Gap(Theme.SMALL_GAP)
            .With(notice = new EnlargementNotice { m_text = text, m_countdown = countdown });

    /// <param name="storage">Null hides the notice.</param>
    public void Show(IBuilding? storage)
    {
        m_storage = storage;
        Node.SetActive(storage is not null);
        if (storage is null)
            return;
        m_countdown.Run(storage.UpgradeTime);
        Write(isReady: storage.IsUpgradeComplete);
    }

    protected override void OnCreate() => m_countdown.Finished += () => Write(isReady: true);

    private void Write(bool isReady)
    {
        m_countdown.Node.SetActive(!isReady);
        var state =
            !isReady ? "enlarging"
            : IsWaitingForShed ? "waiting"
            : "enlarged";
        m_text.Text = m_i18N.Get($"screen.storage.{m_storage!.ModelKey}.{state}");
    }
}
