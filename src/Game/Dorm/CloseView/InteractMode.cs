namespace Kelto.DormScene;

/// <summary>What the player does in the close view of a character: touching the character (TouchPock) or giving it a gift (Present).</summary>
public enum InteractMode { TouchPock, Present }
