namespace Solmira.Hosting;

/// <summary>Tells whoever started the game. A terminal that has been closed, or a log on a full disk, does not stop it.</summary>
public static class StandardError
{
    public static void WriteLine(object words)
    {
        try
        {
            Console.Error.WriteLine(words);
        }
        catch (IOException)
        {
            // Nobody is there to be told.
        }
    }
}
