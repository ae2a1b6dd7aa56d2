namespace Kelto;

/// <summary>A round piece of the terrain on which one stands higher, and which may have an effect on who does.</summary>
public sealed class CylinderHDO : CylinderBattleCollider;
