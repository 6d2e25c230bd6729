using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Friends.Account;

/// <summary>The left-luggage counter, with two saves as two suitcases of which the player takes one.</summary>
internal sealed class MigrationScreen : UIScreen<MigrationScreenController>
{
    internal required PlayerPersistenceView m_localView;
    internal required PlayerPersistenceView m_cloudView;
    internal required Button m_migrateButton;
    internal required InternalLoadingView m_loadingView;

    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject]
    private readonly DeviceSave m_deviceSave = null!;

    [Inject]
    private readonly List<ILocalDataPersistable> m_persistables = null!;

    private bool m_localPersistenceSelected;

    public static Node Template()
    {
        var room = Kit.Stack(
            Kit.Picture("resort/places/account/cloakroom"),
            ResortKit.Host("cappy", out _, 400).Pinned(Anchor.Center, 0, -86),
            Kit.Picture("resort/places/account/counter").Anchored(Anchor.Bottom),
            Kit.Bubble(Kit.Text(Theme.Note, "screen.migration.description").Wide(300), Kit.BubbleArrow())
                .Pinned(Anchor.Center, 0, 204),
            PlayerPersistenceView.Template("device", out var local).Named("DeviceSave").Pinned(Anchor.Center, -445, 10),
            PlayerPersistenceView.Template("cloud", out var cloud).Named("CloudSave").Pinned(Anchor.Center, 445, 10),
            Kit.Button(ButtonStyle.Primary, "screen.migration.keep", out var migrate)
                .Named("KeepSave")
                .Pinned(Anchor.Bottom, 0, 100)
        );
        return ResortKit
            .Place(Kit.Title("screen.migration.title"), room)
            .Add(InternalLoadingView.Template(out var loadingView))
            .With(
                new MigrationScreen
                {
                    m_localView = local,
                    m_cloudView = cloud,
                    m_migrateButton = migrate,
                    m_loadingView = loadingView,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnInit() => m_migrateButton.Clicked += Migrate;

    protected override void OnBeforeShow()
    {
        SetWaiting(false);
        m_localView.SetPlayer(Controller.LocalPlayerPersistence, () => Select(local: true));
        m_cloudView.SetPlayer(Controller.CloudPlayerPersistence, () => Select(local: false));
        Select(local: true);
    }

    protected override void OnAfterShow() => UpdateSortingOrder(short.MaxValue);

    protected override void OnBeforeHide() => m_saver.UnlockSave();

    private void Select(bool local)
    {
        m_localPersistenceSelected = local;
        m_localView.Select(local);
        m_cloudView.Select(!local);
    }

    private void Migrate()
    {
        m_saver.LockSave();
        SetWaiting(true);
        Controller.ResolveConflict(!m_localPersistenceSelected, OnSuccess, OnFailure);
    }

    private void SetWaiting(bool isWaiting)
    {
        m_migrateButton.Interactable = AllowHideUsingEscape = !isWaiting;
        if (isWaiting)
            m_loadingView.Show();
        else
            m_loadingView.Hide();
    }

    private void OnSuccess()
    {
        Controller.OnMigrationFinish?.Invoke(true);
        if (!m_localPersistenceSelected)
        {
            m_deviceSave.EraseAndRestart();
            return;
        }
        Hide();

        // The levels and counters that others see are still those of the save that was given up.
        foreach (var record in m_persistables.Where(record => !record.IsUnreadable))
            record.IsDirty |= FennickPlayerPrefs.HasKey(record.Key);
        m_signalBus.Fire(new OnSavePlayerSignal(ShouldSaveOnServer: true));
    }

    private void OnFailure()
    {
        Hide();
        Controller.OnMigrationFinish?.Invoke(false);

        // If only the answer was lost, this save is refused, and the game starts again as the device's new player.
        m_signalBus.Fire(new OnSavePlayerSignal(ShouldSaveOnServer: true));
    }
}
