namespace Kelto;

/// <summary>How badly a unit came out of her last battle.</summary>
public enum DeadState : byte
{
    None, Injury, Dying,
}
