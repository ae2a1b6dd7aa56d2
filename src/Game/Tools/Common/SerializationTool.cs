namespace Kelto;

/// <summary>Component without a function. Scenes may contain it as a mark for the editors.</summary>
public sealed class SerializationTool : Component;
