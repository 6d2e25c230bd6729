namespace Corvane.Server.Tests;

public sealed class ProgramTests : ServerTest
{
    [Theory]
    [InlineData("--data-dri", "x")]
    [InlineData("--UpdateRequired")]
    [InlineData("--RemoteSettings:starter_event")]
    public async Task WhatItDoesNotKnowStartsNoServer(params string[] words)
    {
        var ending = Program.Main(["--data-dir", Options.DataDirectory, .. words]);
        Assert.Equal(1, await ending.WaitAsync(TimeSpan.FromMinutes(1)));
        Assert.False(Directory.Exists(Options.DataDirectory));
    }
}
