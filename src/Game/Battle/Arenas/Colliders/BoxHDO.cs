namespace Kelto;

/// <summary>A box of the terrain on which one stands higher, and which may have an effect on who does.</summary>
public sealed class BoxHDO : BoxBattleCollider;
