namespace Kelto.Editors;

/// <summary>The places on which pictures are tried out.</summary>
public enum CgPosition
{
    A, B, C,
}
