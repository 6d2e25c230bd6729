using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Names;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The player puts a name on the gate, for the neighbours to read.</summary>
internal static class NicknameLesson
{
    public const string NAME = "resort_nickname";

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            [
                Say("resort.nickname"),
                new OpenNickNameScreenTutorialStep(),
                SayAt(0, -369, "resort.nickname_type"),
                new ClickOnNickNameInputFieldTutorialStep(),
                new ClickOnNickNameConfirmTutorialStep(),
                Say("resort.nickname_done"),
            ]
        );
}
