namespace Kelto.DormScene;

/// <summary>
/// Direction of a furniture item's front. Each value is a further rotation by 90 degrees. With <see cref="back"/>, the front points to the viewer.
/// </summary>
public enum ItemFace { Face, Left, back, Right, Next }
