namespace Kelto.DormScene;

/// <summary>What a tap on a saved furniture layout does: it loads the layout, replaces it with the current one, or deletes it.</summary>
public enum MySetMode { Load, Save, Remove }
