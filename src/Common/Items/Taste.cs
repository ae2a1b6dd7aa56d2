namespace Kelto;

/// <summary>What somebody thinks of a gift.</summary>
public enum Taste { Liked, General, Disliked }
