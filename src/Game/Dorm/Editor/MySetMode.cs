namespace Kelto.DormScene;

/// <summary>Action when the player taps a saved layout.</summary>
public enum MySetMode { Load, Save, Remove }
