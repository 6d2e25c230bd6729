using Corvane.Models.Entities;
using Corvane.SDK;
using Corvane.SDK.Internal;
using Solmira.Common.Debugging;
using Solmira.Common.Startup.Steps;
using Solmira.Game.Tests.Common.Backend;

namespace Solmira.Game.Tests.Common.Debugging;

public sealed class DebugObjectTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: _ => { });

    public DebugObjectTests() => m_game.Step();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AnObjectForTestersGoesForGoodWithTheirRight()
    {
        CorvaneSDK.ApiMatchController.ApiVersion = new ApiMatch { DebuggerBuild = true };
        var label = DebugOnlyObject.Template();
        m_game.Runtime.Scenes.Active.Add(label);
        m_game.Step(2);
        Assert.True(label.IsActive);

        CorvaneSDK.ApiMatchController.ApiVersion = new ApiMatch();
        m_game.Step();
        Assert.False(label.IsActive);
        CorvaneSDK.ApiMatchController.ApiVersion = new ApiMatch { DebuggerBuild = true };
        m_game.Step();
        Assert.False(label.IsActive);
    }

    [Fact]
    public void TheLessonsLabelTakesTextWhileItIsHidden()
    {
        var node = TutorialDebug.Template().Out(out TutorialDebug label);
        m_game.Runtime.Scenes.Active.Add(node);
        label.SetDebugText("step 3");
        Assert.False(node.IsActive);
        label.SetState(true);
        Assert.True(m_game.Sees("step 3"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATestersBuildNeedsNoGrant(bool isTestersBuild)
    {
        CorvaneSDK.ApiMatchController.ApiVersion = new ApiMatch { DebuggerBuild = isTestersBuild };
        m_game.ToleratesErrors = true;
        CorvaneHttp.BaseUrl = WireServer.NOWHERE;
        var step = m_game.Resolve<Container>().Create<CheckDebugEnabledLoadingOperation>();
        Coroutiner.DoCoroutine(step.Load(new LoadingArguments([])));
        m_game.Until(() => step.IsDone);
        Assert.Equal((true, isTestersBuild), (step.IsSuccess, m_game.Panel.IsTriggerEnabled));
    }
}
