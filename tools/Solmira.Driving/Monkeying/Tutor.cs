using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons;

namespace Solmira.Driving.Monkeying;

/// <summary>
/// Sees the monkey through every lesson of the resort: each is handed out, as by a quest, into whatever the monkey has made
/// of the place. It does as a lesson asks now and then; the rest it has to hit upon.
/// </summary>
internal sealed class Tutor(GameDriver game, Monkey monkey, int seed)
{
    private const double HELP_SHARE = 0.04;

    /// <summary>How soon, on average, it hands out the next lesson once the monkey is free.</summary>
    private const double HANDOUT_SHARE = 0.02;

    private readonly Random m_random = new(seed);
    private readonly Dictionary<string, Course> m_courses = ResortLessonsInstaller
        .Lessons()
        .ToDictionary(lesson => lesson.TutorialName, _ => new Course());

    public string Report =>
        $"{m_courses.Values.Count(course => course.IsBegun)} of {m_courses.Count} lessons begun, "
        + $"{m_courses.Values.Count(course => course.IsDone)} finished\n"
        + string.Join('\n', m_courses.Select(course => $"  {course.Key}: {course.Value}"));

    /// <exception cref="DriverException">Something is wrong, or the time was not enough.</exception>
    public void Teach(double minutes)
    {
        var end = monkey.Now + minutes * 60;
        while (m_courses.Values.Any(course => !course.IsDone))
        {
            if (monkey.Now >= end)
                throw new DriverException($"{minutes} minutes were not enough. On the screen:\n{game.See()}");
            monkey.Act();
            if (!game.IsRunning || !game.IsAtHome)
                continue;
            Look();
            if (game.Lesson is not null && m_random.NextDouble() < HELP_SHARE)
                Help();
            else if (monkey.IsFree && m_random.NextDouble() < HANDOUT_SHARE)
                HandOut();
        }
    }

    private void Look()
    {
        foreach (var (name, each) in m_courses)
            each.IsDone = game.Resolve<TutorialManager>().IsAlreadyDone(name);
        if (game.Lesson is { } lesson && m_courses.TryGetValue(lesson.TutorialName, out var course))
            course.Attend(game.Runtime.Scenes.Active, lesson.CurrentStepIndex);
    }

    private void Help()
    {
        try
        {
            game.FollowLesson();
        }
        catch (DriverException) when (game.Errors.Count == 0)
        {
            // What it asks for is still moving, or the monkey has put something in front of it.
        }
    }

    private void HandOut()
    {
        if (LaterLessonDriving.LaterLessonNames.FirstOrDefault(name => !m_courses[name].IsDone) is not { } next)
            return;
        monkey.Note($"be given the lesson {next}");
        game.PrepareFor(next);
        game.Claim(new TutorialReward(next));
    }

    private sealed class Course
    {
        private Scene? m_scene;
        private int m_beginnings;
        private int m_furthestStep;

        public bool IsBegun => m_beginnings > 0;
        public bool IsDone { get; set; }

        /// <param name="scene">Another one means that the lesson was interrupted.</param>
        public void Attend(Scene scene, int step)
        {
            if (m_scene != scene)
                m_beginnings++;
            (m_scene, m_furthestStep) = (scene, Math.Max(step, m_furthestStep));
        }

        public override string ToString() =>
            !IsDone ? $"NOT finished, begun {m_beginnings} times"
            : IsBegun ? $"finished, begun {m_beginnings} times, seen up to step {m_furthestStep}"
            : "left out, since the monkey had done it all";
    }
}
