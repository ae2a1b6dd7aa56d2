namespace Kelto;

/// <summary>Somebody with all her heart can use her ultimate; somebody without any waits longest for her turn.</summary>
public enum UnyongState
{
    Normal, Frustration, Encouragement,
}
