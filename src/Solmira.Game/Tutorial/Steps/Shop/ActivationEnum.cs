namespace Solmira.Game.Tutorial.Steps.Shop;

/// <summary>Which way a step turns a switch.</summary>
internal enum ActivationEnum
{
    Disable,
    Enable,
}
