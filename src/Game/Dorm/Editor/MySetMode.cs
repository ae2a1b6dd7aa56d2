namespace Kelto.DormScene;

/// <summary>What a tap on a kept layout does.</summary>
public enum MySetMode { Load, Save, Remove }
