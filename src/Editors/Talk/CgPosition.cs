namespace Kelto.Editors;

/// <summary>Character slots in which the position of a picture can be adjusted.</summary>
public enum CgPosition
{
    A, B, C,
}
