namespace Engine;

/// <summary>The value of each animated property of a rig, and whether a clip has set it.</summary>
sealed class Pose(int size)
{
    public readonly Vector4[] Values = new Vector4[size];
    public readonly bool[] IsSet = new bool[size];

    public void Set(int channel, Vector4 value)
    {
        Values[channel] = value;
        IsSet[channel] = true;
    }

    /// <summary>Copies the values, and marks all of them as not set by a clip.</summary>
    public void CopyValues(Pose other)
    {
        other.Values.CopyTo(Values, 0);
        Array.Clear(IsSet);
    }

    public void CopyFrom(Pose other)
    {
        other.Values.CopyTo(Values, 0);
        other.IsSet.CopyTo(IsSet, 0);
    }
}
