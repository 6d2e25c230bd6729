namespace Solmira.Common.Core.Animation;

/// <summary>What a clip's event asks for: the part of its name before the first "_".</summary>
public enum SpineEventType
{
    None = 0,
    VFX = 1,
    SFX = 2,
    Action = 3,
}
