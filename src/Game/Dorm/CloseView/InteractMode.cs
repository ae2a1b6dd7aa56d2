namespace Kelto.DormScene;

/// <summary>Current interaction with a character: touching it or giving it a gift.</summary>
public enum InteractMode { TouchPock, Present }
