namespace Kelto;

/// <summary>Five units that fight together; 0 is an empty place.</summary>
[Unbuilt]
public class Team
{
    readonly long[] units = new long[5];

    public long this[int index]
    {
        get => units[index];
        set => units[index] = value;
    }
}
