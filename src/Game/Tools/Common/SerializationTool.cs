namespace Kelto;

/// <summary>Marks an object for the tools; it does nothing by itself.</summary>
public sealed class SerializationTool : Component;
