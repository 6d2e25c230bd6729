using Newtonsoft.Json.Linq;
using Solmira.Common.Tutorial;
using Solmira.Resort.Events;
using Solmira.Resort.Lessons;
using Solmira.Resort.Lessons.Steps.Residents;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private readonly List<Tutorial> m_tutorials = Runtime
        .Current.Scenes.Active.Container.Resolve<List<Tutorial>>()
        .Concat(InterludeLessons.All())
        .Concat(ResortLessonsInstaller.Lessons())
        .ToList();

    private IEnumerable<string> Greetings =>
        m_tutorials
            .SelectMany(tutorial => tutorial.TutorialSteps.OfType<BringActorTutorialStep>())
            .Select(step => step.GreetingKey);

    private void CheckStory()
    {
        var dialogues = files.Read<Dictionary<string, List<DialogMessage>>>("text/dialogues/english");
        var told = m_tutorials
            .SelectMany(tutorial => tutorial.TutorialSteps.OfType<DialogTutorialStep>())
            .Select(step => step.DialogKey)
            .Concat(Greetings)
            .Concat(
                from land in files.Table<NeighborhoodModel>("neighborhood")
                where !land.IsUnlocked
                from key in (string[])[DialogService.NeighborhoodDialogKey(land.Id), LandHerald.DialogKey(land)]
                select key
            )
            .ToList();
        RequireAllUsed(
            "conversation",
            dialogues.Keys.Where(key => !key.StartsWith("quest.dialog_help.")),
            [.. told, .. QuestDialogKeys, .. EventDialogKeys, ChainOfferManager.CHAIN_OFFER_COMPLETED_DIALOG]
        );
        foreach (var key in told)
            Require(dialogues.GetValueOrDefault(key) is [_, ..], $"conversation {key} is missing");
        foreach (var (key, lines) in dialogues)
            lines.ForEach(line => CheckLine(key, line));

        var rewards = m_stages.SelectMany(stage => stage.Rewards).ToList();
        RequireAllUsed(
            "episode",
            m_tutorials.Select(tutorial => tutorial.TutorialName).Where(name => name.StartsWith("story_")),
            rewards.OfType<TutorialReward>().Select(reward => reward.TutorialKey)
        );
        var acts = rewards.OfType<ActReward>().Select(reward => reward.ActKey).ToList();
        acts.AddRange(
            m_tutorials
                .SelectMany(tutorial => tutorial.TutorialSteps.OfType<PlayCinematicTutorialStep>())
                .Select(step => step.CinematicKey)
        );
        RequireAllUsed("cinematic", Screenplay.Keys, [CinematicAdapterForLoading.INTRO, .. acts]);
        foreach (var act in acts.Where(act => !ActScreen.IsCinematic(act)))
            RequireTexts($"cinematic.acts.{act}.", "chapter", "title");
        foreach (var key in Screenplay.Keys)
            CheckCinematic(key, files.Read<Screenplay>($"cinematics/{key}"));
    }

    private bool HasAct(string key) =>
        !ActScreen.IsCinematic(key) || files.FindTemplate(StoryAssets.CinematicPath(key)) is not null;

    private void CheckLine(string key, DialogMessage line)
    {
        Require(Enum.GetNames<DialogType>().Contains(line.IsMinidialog), $"{key} has a line of no kind");
        Require(line is { Message: not "", SpeakerKey: not "" }, $"{key} has a line without words or speaker");
        CheckSpeaker(line.FirstActorKey, line.FirstActorExpressionKey);
        CheckSpeaker(line.SecondActorKey, line.SecondActorExpressionKey);
    }

    private void CheckSpeaker(string actor, string expression)
    {
        if (actor == "")
            return;
        RequireTexts($"unit.{actor}.", "name");
        foreach (
            var clip in (string[])
                [ActorDialogView.DEFAULT_EXPRESSION, ActorDialogView.EXCLAMATION_EXPRESSION, expression]
        )
            Require(
                clip == "" || files.FindRig(actor)?.FindClip(clip) is not null,
                $"rig {actor} lacks the clip {clip}"
            );
    }

    private void CheckCinematic(string key, Screenplay screenplay)
    {
        foreach (var (place, (name, member)) in screenplay.Cast.Index())
        {
            var parentPlace = member.Parent is null ? -1 : screenplay.Cast.IndexOf(member.Parent);
            Require(
                member.Parent is null || (parentPlace >= 0 && parentPlace < place),
                $"{key}: {name} must follow its parent"
            );
            Require(member.Rig is null || files.FindRig(member.Rig) is not null, $"rig of {member.Rig} is missing");
            if (member.Picture is not null)
                RequirePicture(member.Picture);
        }

        var tracks = screenplay.Clips.PropertyValues().SelectMany(clip => clip.Children<JProperty>());
        foreach (var track in tracks.Select(track => track.Name).Where(name => name.Contains('.')))
            Require(screenplay.Cast.ContainsKey(track.Split('.')[0]), $"{key}: nobody is moved by {track}");
        foreach (var cue in screenplay.ToRig().Clips.SelectMany(clip => clip.Events).Select(raised => raised.Name))
        {
            if (cue.StartsWith(ActScreenCinematic.SHOW_DIALOG_EVENT))
                RequireTexts("", cue[ActScreenCinematic.SHOW_DIALOG_EVENT.Length..]);
            else
                Require(IsAnswered(cue, screenplay), $"{key}: nothing answers {cue}");
        }
    }

    private bool IsAnswered(string cue, Screenplay screenplay) =>
        cue.Split('.') switch
        {
            [ActScreenCinematic.HIDE_DIALOG_EVENT] => true,
            [var anchor, var effect, "play" or "stop"] => !anchor.Any(char.IsUpper)
                && screenplay.Cast.ContainsKey(anchor)
                && CinematicParticles.Keys.Contains(effect),
            [var figure, var clip, CinematicStage.LOOP or CinematicStage.ONCE] => screenplay
                .Cast.GetValueOrDefault(figure)
                ?.Rig
                is { } rig
                && files.FindRig(rig)?.FindClip(clip) is not null,
            _ => false,
        };
}
