namespace Solmira.Common.UI.Feedback;

/// <summary>The named looks of text. From <see cref="Block"/> on they are the fight's numbers, each with its own motion.</summary>
public enum FontStyleType
{
    Blue,
    LightBlue,
    Brown,
    DarkBrown,
    Green,
    Purple,
    Red,
    White,
    Yellow,
    Shadow,
    Default,
    Gray,
    Pink,
    EventGreen,
    FennickUniversity,
    Workshop,
    Block,
    Burn,
    FireballSpell,
    Crit,
    Damage,
    Poison,
    Heal,
}
