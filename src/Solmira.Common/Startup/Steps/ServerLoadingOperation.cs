namespace Solmira.Common.Startup.Steps;

/// <summary>A step whose failure means, to the player, that the server cannot be reached.</summary>
public abstract class ServerLoadingOperation : SimpleLoadingOperation
{
    private const string FAILED = "Connecting to the server failed";

    public override string FailTitle => Texts.GetOrDefault("loading_operation.corvane_failed.title", FAILED);
    public override string FailDescription =>
        Texts.GetOrDefault("loading_operation.corvane_failed.description", FAILED);

    protected void Fail(CorvaneError error) => Fail(error.Message);
}
