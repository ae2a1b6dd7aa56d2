namespace Kelto;

/// <summary>Importance of the music that a new scene announces. Later values are more important.</summary>
public enum AudioOrder
{
    Null, Base, General,
}
