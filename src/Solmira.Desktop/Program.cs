/*
 * Reads the command line, plays the game until Run returns, and turns the outcome into an exit
 * code: 0, or 1 with a reason on the error output.
 */
using System.CommandLine;
using Solmira.Desktop;

var command = new RootCommand("Solmira, a game of heroes on a sunny island");
var launch = new LaunchCommandLine(command);
var seeFile = new Option<string>("--see-file")
{
    Description = "For scripts: keep a list of the texts and controls on screen in this file",
    HelpName = "file",
};
command.Options.Add(seeFile);
command.SetAction(result =>
{
    try
    {
        var game = new DesktopGame(launch.Read(result));
        using (game)
        {
            if (result.GetValue(seeFile) is { } path)
                game.Runtime.EveryFrame(FramePhase.Storage, new SeeFile(path).Update);
            game.Run();
        }
        // Read after the using block, so that whatever disposal does to the saving state is
        // already counted.
        return game.IsUnsaved ? Fail("Your latest progress could not be saved. Is the disk full?") : 0;
    }
    catch (StartException error)
    {
        return Fail(error.Message);
    }

    int Fail(string reason)
    {
        // Terminal may have put its own writer here, to repeat the text in a message box.
        result.InvocationConfiguration.Error.WriteLine(reason);
        return 1;
    }
});
return Terminal.Invoke(command, args);
