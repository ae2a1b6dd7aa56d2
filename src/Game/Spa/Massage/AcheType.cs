namespace Kelto.SpaScene;

/// <summary>A knot is tapped, a sore place is rubbed round and round, a numb one is stroked along.</summary>
public enum AcheType
{
    Pain, Sore, Numb,
}
