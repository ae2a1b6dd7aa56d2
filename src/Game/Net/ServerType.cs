namespace Kelto;

/// <summary>The servers: the one that everybody plays on, and the one that knows versions that are not out yet.</summary>
public enum ServerType
{
    Review, Release,
}
