namespace Kelto;

/// <summary>Game servers: <c>Release</c> is for all players, <c>Review</c> for versions of the game that are not released yet.</summary>
public enum ServerType
{
    Review, Release,
}
