namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>Logs a text as an error, which even a release build keeps. Nothing calls this yet.</summary>
internal sealed class DebugTutorialStep(string logText) : InstantTutorialStep
{
    protected override void Execute() => Log.Error(logText);
}
