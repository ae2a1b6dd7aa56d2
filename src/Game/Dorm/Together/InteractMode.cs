namespace Kelto.DormScene;

/// <summary>Whether a finger touches her, or carries a present.</summary>
public enum InteractMode { TouchPock, Present }
