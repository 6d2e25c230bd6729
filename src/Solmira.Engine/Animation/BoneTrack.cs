/*
 * Holds the keys of one animated value and interpolates between them. The constructor parses and
 * sorts the text once, so that Sample can walk the keys in order for any progress through the
 * clip, where 0 is the start and 1 the end.
 */
using System.Globalization;
using Solmira.Engine.Tweens;

namespace Solmira.Engine.Animation;

/// <summary>What a track changes of its bone. The channels before <see cref="Scale"/> rest at 0, the others at 1.</summary>
internal enum Channel
{
    Turn,
    X,
    Y,
    Scale,
    ScaleX,
    ScaleY,
    Alpha,
}

/// <summary>The keys of one channel of one bone.</summary>
internal sealed class BoneTrack
{
    private const StringSplitOptions TIDY = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    private readonly Key[] m_keys;

    /// <summary>Reads keys written as "PERCENT VALUE [EASE], ...".</summary>
    public BoneTrack(int bone, Channel channel, string keys)
    {
        (Bone, Channel) = (bone, channel);
        // Keys may be written in any order. The sort is stable, so two at the same percentage stay
        // as written and make a jump from the first value to the second.
        m_keys = [.. keys.Split(',', TIDY).Select(ParseKey).OrderBy(key => key.Progress)];
        if (m_keys.Length == 0)
            throw new FormatException($"\"{keys}\" holds no key.");
    }

    public int Bone { get; }

    public Channel Channel { get; }

    public float Sample(float progress)
    {
        for (var i = 0; i < m_keys.Length; i++)
        {
            var to = m_keys[i];
            // Stops at the first key that is strictly later, so the divisor below is above 0. With
            // "0 0, 50 10", progress 0.25 gives t = 0.5 and the value 5.
            if (progress >= to.Progress)
                continue;
            if (i == 0)
                return to.Value;

            var from = m_keys[i - 1];
            var t = (progress - from.Progress) / (to.Progress - from.Progress);
            // The ease belongs to the key being approached, so the first key's ease has no effect.
            return float.Lerp(from.Value, to.Value, to.Ease.Evaluate(t));
        }
        // Past the last key its value holds.
        return m_keys[^1].Value;
    }

    /// <summary>
    /// Hyphens and case do not matter in an ease: "in-out-sine" reads as InOutSine, which is also
    /// the default.
    /// </summary>
    private static Key ParseKey(string text) =>
        text.Split(' ', TIDY) switch
        {
            [var time, var value] => new(Number(time) / 100, Number(value), Ease.InOutSine),
            [var time, var value, var name] when Enum.TryParse(name.Replace("-", ""), true, out Ease ease) => new(
                Number(time) / 100,
                Number(value),
                ease
            ),
            _ => throw new FormatException($"The key \"{text}\" is not \"TIME VALUE [EASE]\"."),
        };

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private readonly record struct Key(float Progress, float Value, Ease Ease);
}
