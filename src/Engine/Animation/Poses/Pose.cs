namespace Engine;

/// <summary>What each channel of a rig has at a moment, and which of them a clip has moved.</summary>
sealed class Pose(int size)
{
    public readonly Vector4[] Values = new Vector4[size];
    public readonly bool[] Moved = new bool[size];

    public void Set(int channel, Vector4 value)
    {
        Values[channel] = value;
        Moved[channel] = true;
    }

    /// <summary>Takes over the values alone.</summary>
    public void TakeUnmoved(Pose other)
    {
        other.Values.CopyTo(Values, 0);
        Array.Clear(Moved);
    }

    public void CopyFrom(Pose other)
    {
        other.Values.CopyTo(Values, 0);
        other.Moved.CopyTo(Moved, 0);
    }
}
