using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons;
using Solmira.Resort.Quests;

namespace Solmira.Driving.Bots.Resort;

/// <summary>What it takes a newcomer to get through every lesson. Gems that a lesson has them spend do not count.</summary>
internal sealed class Schooling(GameDriver game)
{
    private readonly string[] m_lessons = Array.ConvertAll(
        ResortLessonsInstaller.Lessons(),
        lesson => lesson.TutorialName
    );

    private int m_gems;
    private int m_gemsSpent;
    private DateTime? m_lastQuestEnd;
    private TimeSpan m_longestLull;

    public bool IsOver => Array.TrueForAll(m_lessons, game.Resolve<TutorialManager>().IsAlreadyDone);

    // A side quest may come again and again, and leads nowhere new.
    private bool HasNextStep => game.Quests.ActiveQuests.Any(quest => quest.Category == QuestCategory.Story);

    public string Report =>
        $"{m_lessons.Count(game.Resolve<TutorialManager>().IsAlreadyDone)} of {m_lessons.Length} lessons done at level "
        + $"{game.Levels.CurrentLevel}, {m_gemsSpent} gems spent, at most {m_longestLull.TotalSeconds:0} s without a quest of the story";

    /// <summary>On the map, before each move.</summary>
    public void Look()
    {
        m_gems = game.Gems;
        m_lastQuestEnd = HasNextStep ? null : m_lastQuestEnd ?? game.Now;
        if (game.Now - m_lastQuestEnd is { } lull && lull > m_longestLull)
            m_longestLull = lull;
    }

    /// <summary>After it.</summary>
    public void CountGems() => m_gemsSpent += Math.Max(0, m_gems - game.Gems);
}
