namespace Corvane.Models.Enums;

/// <summary>The names of the operators' roles. Nothing calls this yet.</summary>
public static class RolesEnum
{
    public const string ADMIN = "Admin";
    public const string MANAGER = "Manager";
    public const string QA = "Q&A";
    public const string USER = "User";
    public const string GAME_DESIGNER = "Game Designer";
}
