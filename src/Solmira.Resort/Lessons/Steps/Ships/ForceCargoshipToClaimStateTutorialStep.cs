using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>
/// Leaves the ship as it is: one that is back can be unloaded without more ado. Nothing calls this yet.
/// </summary>
internal sealed class ForceCargoshipToClaimStateTutorialStep : InstantTutorialStep
{
    protected override void Execute() { }
}
