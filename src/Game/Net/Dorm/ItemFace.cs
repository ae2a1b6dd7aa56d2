namespace Kelto.DormScene;

/// <summary>Where the front of a piece points, in quarter turns to the right. The viewer sees those that face <see cref="back"/> from the front.</summary>
public enum ItemFace { Face, Left, back, Right, Next }
