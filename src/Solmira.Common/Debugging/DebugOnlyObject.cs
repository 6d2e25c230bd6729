using Solmira.Common.Services.Logging;

namespace Solmira.Common.Debugging;

/// <summary>Switches its node off, for as long as the scene lasts, unless the player is a tester.</summary>
internal sealed partial class DebugOnlyObject : Component
{
    public static bool IsPlayerDebugger() => TavishLogHandler.IsPlayerDebugger();

    public void Eval()
    {
        if (!IsPlayerDebugger())
            Node.SetActive(false);
    }

    protected override void OnCreate() => Eval();

    protected override void OnStart() => Eval();

    protected override void OnUpdate() => Eval();
}
