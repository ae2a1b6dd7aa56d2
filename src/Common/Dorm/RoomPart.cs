namespace Kelto.DormScene;

/// <summary>What a room itself consists of. There is always one of each, which players exchange like furniture.</summary>
public enum RoomPart { Floor, Wall, Background, Corridor }
