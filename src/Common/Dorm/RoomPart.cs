namespace Kelto.DormScene;

/// <summary>Parts that every room has. The player can replace them, but not remove them.</summary>
public enum RoomPart { Floor, Wall, Background, Corridor }
