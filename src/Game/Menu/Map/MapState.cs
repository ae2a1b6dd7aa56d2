namespace Kelto.MainScene;

/// <summary>How far the player is with a map.</summary>
public enum MapState { Prohibited, PassThrough, Clear }
