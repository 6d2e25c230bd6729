namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>Does nothing. It names a place in a tutorial, for the log and for jumps.</summary>
internal sealed class TutorialCommentTutorialStep(string comment = "Comment") : TutorialStep
{
    public override string Description() => $"{base.Description()}[{comment}]";

    protected override void OnStart() => CompleteStep();
}
