namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Which way a step turns a switch.</summary>
internal enum ActivationEnum
{
    Disable,
    Enable,
}
