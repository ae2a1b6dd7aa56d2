namespace Kelto.MainScene;

/// <summary>The player's progress on a map.</summary>
public enum MapState { Prohibited, PassThrough, Clear }
