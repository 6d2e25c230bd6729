namespace Solmira.Lab.Bots;

/// <summary>How a bot plays.</summary>
internal enum Style
{
    Good,
    Careless,
}
