namespace Kelto;

/// <summary>Injury of a unit after its last battle.</summary>
public enum DeadState : byte
{
    None, Injury, Dying,
}
