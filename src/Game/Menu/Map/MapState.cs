namespace Kelto.MainScene;

/// <summary>The player's progress on a map: the map is hidden, it is open, or all its stages are cleared.</summary>
public enum MapState { Prohibited, PassThrough, Clear }
