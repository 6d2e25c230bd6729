/*
 * Builds a scene with one figure for each CharacterAnimation.TestType, a row of buttons and a
 * running text of logged messages. Compose makes one rig, which the figures share, and Hero adds
 * each figure's CharacterAnimation to a list. The buttons run their action over that whole list,
 * so a click reaches the figures together. What the runtime then logs comes back through the
 * handler that Heard installs.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using QuenbyAssetPlayground;
using Solmira.Common.Core.Animation;
using Solmira.Driving.Stages.Preview;

namespace Solmira.Driving.Stages.Playground;

/// <summary>A figure for each way of listening to clips' events, buttons that play its clips, and what was heard.</summary>
internal static class PlaygroundScene
{
    /// <summary>
    /// Ties three places together: the skin that the figures start with, the skin names drawn into
    /// the rig, and the name that the scarf buttons pass to ChangeSkin.
    /// </summary>
    private const string SKIN = "Hero";
    private const int LINES = 8;

    public static void Compose(Scene scene)
    {
        var rig = HeroRig();
        List<CharacterAnimation> heroes = [];
        // The spread runs Hero for each test type here and now, so the list is full before a
        // button can be clicked.
        var figures = Kit.Row([
            .. Enum.GetValues<CharacterAnimation.TestType>().Select(test => Hero(rig, test, heroes)),
        ]);
        var buttons = Kit.Row(
            Button("Attack", hero => hero.PlayAnimation("Attack")),
            Button("Skill", hero => hero.PlayAnimation("Skill")),
            Button("Red scarf", hero => hero.m_character.ChangeSkin(SKIN, 1)),
            Button("Blue scarf", hero => hero.m_character.ChangeSkin(SKIN, 2))
        );
        var hint = Kit.Verbatim(Theme.Caption, "A: listen once more");
        scene.Add(
            Stage.Camera(),
            Stage.Canvas().Add(Kit.Screen(Kit.Column(figures.Gap(60), buttons, hint, Heard()).Gap(30)))
        );

        Node Button(string text, Action<CharacterAnimation> act)
        {
            var node = Kit.Button(ButtonStyle.Primary, out var button, out Label label).Named(text);
            label.Text = text;
            // The list is read at the click and not when the button is made.
            button.Clicked += () => heroes.ForEach(act);
            return node;
        }
    }

    private static Node Hero(Rig rig, CharacterAnimation.TestType test, List<CharacterAnimation> heroes)
    {
        var character = new Character();
        var animation = new CharacterAnimation { m_character = character, m_testType = test };
        heroes.Add(animation);
        var figure = new Node($"{test}")
            .With(new Skeleton { Rig = rig, Skin = SKIN }, new SpineEventHandler(), character, animation)
            .Sized(300);
        return Kit.Column(figure, Kit.Verbatim(Theme.Caption, $"{test}"));
    }

    private static Node Heard()
    {
        Queue<string> lines = [];
        var node = Kit.Text(Theme.BodyOnDark, out var label).Wrapped().Sized(1700, 330);
        Runtime.Current.Logged += entry =>
        {
            if (entry.Level == LogLevel.Warning)
                return;
            // Strips tags, and each line break with the text after it, so one entry takes one
            // line: "<b>Hit</b>\nat Foo" becomes "Hit".
            lines.Enqueue(Regex.Replace(entry.Message, "<.*?>|\n.*", ""));
            // Each entry adds one line, so dropping one is enough to stay within the limit: the
            // ninth pushes out the first.
            if (lines.Count > LINES)
                lines.Dequeue();
            label.Text = string.Join('\n', lines);
        };
        return node;
    }

    private static Rig HeroRig()
    {
        return SampleRig.Make(
            "hero",
            new JObject { ["Attack"] = Blow(UnitClips.BASIC_ATTACK), ["Skill"] = Blow(UnitClips.SPECIAL_SKILL) },
            Scarf(SKIN, "#F5483F") + Scarf($"{SKIN}_2", "#2F9BF5")
        );

        static JToken Blow(string name)
        {
            var clip = SampleRig.CopyClip(name);
            // Replaces whatever events the clip had, leaving one. CopyClip parses its file anew
            // for each call, so the two blows don't share this change.
            clip["events"] = new JObject { ["Action_Damage"] = new JArray(50) };
            return clip;
        }
    }

    /// <summary>
    /// The two scarves have the same shape, pivot and parent, and differ in skin name and fill. The
    /// result is a bare group, which SampleRig.Make puts in before the closing svg tag.
    /// </summary>
    private static string Scarf(string skin, string color) =>
        $"""
            <g data-skin="{skin}" data-pivot="128,150" data-parent="body">
              <path d="M92 146Q130 176 170 146L168 164Q130 190 94 164Z" fill="{color}" stroke="#2B1B3D" stroke-width="5"/>
            </g>
            """;
}
