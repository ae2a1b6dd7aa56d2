namespace Kelto;

/// <summary>Number of a start position in its group, counted from 1.</summary>
public sealed class IDNumber : Component
{
    [Authored] public int number;
}
