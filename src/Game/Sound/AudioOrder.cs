namespace Kelto;

/// <summary>Importance of a scene's initial music.</summary>
public enum AudioOrder
{
    Null, Base, General,
}
