/*
 * Merges JSON clip sets in the order given, later over earlier, and only then checks and parses
 * the result into RigClips. Mistakes in a track that a later set replaces therefore go unnoticed.
 */
using Newtonsoft.Json.Linq;

namespace Solmira.Engine.Animation;

/// <summary>Lays sets of clips over each other and binds their tracks to one rig's bones.</summary>
internal static class ClipReader
{
    private const string LENGTH = "length";
    private const string EVENTS = "events";

    public static RigClip[] Read(IEnumerable<JObject> sets, Func<string, int> findBone)
    {
        var clips = new JObject();
        foreach (var clip in sets.SelectMany(set => set.Properties()))
        {
            // A clip without a length changes the earlier one of its name; with a length it
            // replaces it entirely. If there is no earlier one, it is stored anyway and ReadClip
            // rejects it. The clone keeps later amendments out of the caller's sets.
            if (clip.Value[LENGTH] is null && clips[clip.Name] is JObject earlier)
                Amend(earlier, clip.Value);
            else
                clips[clip.Name] = clip.Value.DeepClone();
        }
        return [.. clips.Properties().Select(clip => ReadClip(clip.Name, (JObject)clip.Value, findBone))];
    }

    private static void Amend(JObject clip, JToken changes)
    {
        foreach (var change in changes.Children<JProperty>())
            clip[change.Name] = change.Value;
    }

    private static RigClip ReadClip(string name, JObject clip, Func<string, int> findBone)
    {
        if ((float?)clip[LENGTH] is not (> 0 and var length))
            throw new FormatException($"The clip \"{name}\" needs a length above 0.");

        // Each event name lists percentages of the clip: 25 in a clip of 2 seconds is raised at
        // 0.5. They are sorted across names because AnimationState steps through them by index.
        var events =
            from raised in (clip[EVENTS] ?? new JObject()).Children<JProperty>()
            from percent in raised.Value.Values<float>()
            orderby percent
            select new ClipEvent(raised.Name, Math.Clamp(percent / 100, 0, 1) * length);
        // An empty text drops a track, which lets an amending set take one away. Tracks for which
        // findBone gives a negative index are left out too, but only after their keys have been
        // parsed, so bad keys still throw.
        var tracks = clip.Properties()
            .Where(track => track.Name is not (LENGTH or EVENTS) && (string?)track.Value != "")
            .Select(track => ReadTrack(track, findBone))
            .Where(track => track.Bone >= 0);
        return new RigClip(name, length, [.. events], [.. tracks]);
    }

    private static BoneTrack ReadTrack(JProperty track, Func<string, int> findBone) =>
        track.Name.Split('.') is [var bone, var name] && Enum.TryParse(name, true, out Channel channel)
            ? new BoneTrack(findBone(bone), channel, (string)track.Value!)
            : throw new FormatException($"The track \"{track.Name}\" is not \"BONE.CHANNEL\".");
}
