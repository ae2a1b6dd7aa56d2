namespace Kelto;

/// <summary>How important the music is that a scene begins with.</summary>
public enum AudioOrder
{
    Null, Base, General,
}
