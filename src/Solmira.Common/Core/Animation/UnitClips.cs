namespace Solmira.Common.Core.Animation;

/// <summary>The clips that every fighter's rig has.</summary>
internal static class UnitClips
{
    public const string IDLE = "Idle";
    public const string WALK = "Walk";
    public const string BASIC_ATTACK = "BasicAttack";
    public const string SPECIAL_SKILL = "SpecialSkill";
    public const string ULTIMATE_SKILL = "UltimateSkill";
    public const string DIE = "Die";
    public const string DEFEATED = "Defeated";
}
