namespace Solmira.Lab;

/// <summary>How a command of the lab ends.</summary>
internal static class ExitCode
{
    /// <summary>0, or 1 with the reason on standard error if the game could not start or a step failed.</summary>
    public static int Of(Action run)
    {
        try
        {
            run();
            return 0;
        }
        catch (Exception error) when (error is DriverException or StartException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }
}
