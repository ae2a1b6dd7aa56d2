namespace Kelto;

/// <summary>Says which unit or foe an object stands for, by its row in the table.</summary>
public sealed class IDNumber : Component
{
    [Authored] public int number;
}
