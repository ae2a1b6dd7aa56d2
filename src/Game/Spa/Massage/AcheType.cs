namespace Kelto.SpaScene;

/// <summary>
/// How the player massages a point: a tap (<see cref="Pain"/>), rubbing in any direction (<see cref="Sore"/>) or stroking in one direction
/// (<see cref="Numb"/>).
/// </summary>
public enum AcheType
{
    Pain, Sore, Numb,
}
