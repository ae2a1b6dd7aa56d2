namespace Kelto;

/// <summary>How much a companion likes a gift.</summary>
public enum Taste { Liked, General, Disliked }
