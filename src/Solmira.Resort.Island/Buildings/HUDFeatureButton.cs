using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.UI.Widgets;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Buildings;

/// <summary>The button of a feature that the player has to earn. It stays hidden until then, whoever asks it to show.</summary>
/// <param name="featureKey">One of <see cref="FeatureKeys"/>.</param>
internal abstract class HUDFeatureButton(string featureKey) : HUDWidget
{
    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    private bool m_featureLocked = true;

    /// <summary>Once unlocked, it never asks again.</summary>
    public bool CheckFeatureLocked() =>
        m_featureLocked = m_featureLocked && !m_featureManager.IsFeatureUnlocked(featureKey);

    public sealed override void Visible()
    {
        if (!IsWired || CheckFeatureLocked())
            return;
        base.Visible();
        RefreshBadge();
    }

    // The save has not been read yet, and the cover lifts before loading completes.
    protected sealed override void OnCreate() => Invisible();

    protected sealed override void Wire()
    {
        WireFeature();
        Listen<OnFeatureUnlockedSignal>(TryUnlock);
        Visible();
    }

    /// <summary>Binds the click and what the badge follows. Runs once, locked or not.</summary>
    protected abstract void WireFeature();

    /// <summary>Runs whenever the button is shown.</summary>
    protected virtual void RefreshBadge() { }

    /// <summary>A feature comes with a level, so its building may still lie in ruins: the button then leads there.</summary>
    protected void OpenOrLeadToRuin(IBuilding? building, Action open)
    {
        if (building is { IsLocked: true, View: { } ruin })
            m_cameraManager.MoveAndZoom(
                ruin.CenterBuildingView(),
                CameraZoom.Near,
                () => building.Behaviour.OnViewClick(ruin.Node.Position),
                CameraTweenSpeed.Slow
            );
        else
            open();
    }

    private void TryUnlock(OnFeatureUnlockedSignal signal)
    {
        if (signal.FeatureKey == featureKey)
            Visible();
    }
}
