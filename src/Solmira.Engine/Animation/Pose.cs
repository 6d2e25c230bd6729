namespace Solmira.Engine.Animation;

/// <summary>Where each bone of a rig stands, in the coordinates of the rig's picture. Reused from frame to frame.</summary>
internal sealed class Pose
{
    private const int CHANNELS = (int)Channel.Alpha + 1;

    private readonly IReadOnlyList<Bone> m_bones;
    private readonly float[] m_values;
    private readonly float[] m_fadingValues;
    private readonly (Matrix3x2 Matrix, float Alpha)[] m_placed;
    private bool m_isPlaced;

    public Pose(IReadOnlyList<Bone> bones)
    {
        m_bones = bones;
        m_values = new float[bones.Count * CHANNELS];
        m_fadingValues = new float[m_values.Length];
        m_placed = new (Matrix3x2, float)[bones.Count];
        Rest();
    }

    /// <summary>Takes a point of the bone from the rest pose to this one; and how opaque the bone is.</summary>
    public (Matrix3x2 Matrix, float Alpha) this[int bone]
    {
        get
        {
            if (!m_isPlaced)
                PlaceBones();
            return m_placed[bone];
        }
    }

    public BoneMotion MotionOf(int bone) =>
        new(
            new Vector2(Value(bone, Channel.X), Value(bone, Channel.Y)),
            Value(bone, Channel.Turn),
            Value(bone, Channel.Scale) * new Vector2(Value(bone, Channel.ScaleX), Value(bone, Channel.ScaleY)),
            Math.Clamp(Value(bone, Channel.Alpha), 0, 1)
        );

    public void Rest()
    {
        for (var bone = 0; bone < m_bones.Count; bone++)
        {
            var values = m_values.AsSpan(bone * CHANNELS, CHANNELS);
            values[..(int)Channel.Scale].Clear();
            values[(int)Channel.Scale..].Fill(1);
            values[(int)Channel.Alpha] = m_bones[bone].Alpha;
        }
        m_isPlaced = false;
    }

    public void Apply(RigClip clip, float time)
    {
        Write(clip, time, m_values);
        m_isPlaced = false;
    }

    /// <summary>Applies a mix of two clips; a weight of 1 is the second alone.</summary>
    public void CrossFade(RigClip from, float fromTime, RigClip to, float toTime, float weight)
    {
        m_values.CopyTo(m_fadingValues, 0);
        Write(from, fromTime, m_fadingValues);
        Apply(to, toTime);
        for (var i = 0; i < m_values.Length; i++)
        {
            var way = m_fadingValues[i] - m_values[i];
            // A clip that ends on a full spin must not unwind it.
            if (i % CHANNELS == (int)Channel.Turn)
                way = MathF.IEEERemainder(way, 360);
            m_values[i] += way * (1 - weight);
        }
    }

    private static void Write(RigClip clip, float time, float[] values)
    {
        foreach (var track in clip.Tracks)
            values[track.Bone * CHANNELS + (int)track.Channel] = track.Sample(time / clip.Duration);
    }

    private void PlaceBones()
    {
        for (var index = 0; index < m_bones.Count; index++)
        {
            var bone = m_bones[index];
            var (offset, turn, scale, alpha) = MotionOf(index);
            var matrix =
                Matrix3x2.CreateScale(scale, bone.Pivot)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(turn), bone.Pivot)
                * Matrix3x2.CreateTranslation(offset);
            var parent = bone.Parent < 0 ? (Matrix: Matrix3x2.Identity, Alpha: 1) : m_placed[bone.Parent];
            m_placed[index] = (matrix * parent.Matrix, alpha * parent.Alpha);
        }
        m_isPlaced = true;
    }

    private float Value(int bone, Channel channel) => m_values[bone * CHANNELS + (int)channel];
}

/// <summary>A joint of a rig. Its parent comes before it in the rig's list; the root's is -1.</summary>
internal readonly record struct Bone(string Name, int Parent, Vector2 Pivot, float Alpha);

/// <summary>How far a bone has left its rest pose, as a picture measures it: y down, degrees clockwise.</summary>
public readonly record struct BoneMotion(Vector2 Offset, float Turn, Vector2 Scale, float Alpha);
