namespace Kelto;

/// <summary>Marks an object for the editors. It has no effect in the game.</summary>
public sealed class SerializationTool : Component;
