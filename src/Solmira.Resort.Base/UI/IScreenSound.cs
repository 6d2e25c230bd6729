namespace Solmira.Resort.UI;

/// <summary>For a screen that opens without the signals that ask for its sound.</summary>
internal interface IScreenSound
{
    void PostShowScreenSound(IUIScreen screen);
}
