namespace Kelto.DormScene;

/// <summary>Direction of a furniture item's front, in steps of 90 degrees to the right. With <see cref="back"/>, the front points to the viewer.</summary>
public enum ItemFace { Face, Left, back, Right, Next }
