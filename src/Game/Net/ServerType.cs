namespace Kelto;

/// <summary>Game servers: one for all players, and one for versions that are not released yet.</summary>
public enum ServerType
{
    Review, Release,
}
