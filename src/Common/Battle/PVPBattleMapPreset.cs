namespace Kelto;

/// <summary>An arena in which players fight each other.</summary>
public class PVPBattleMapPreset : NamePreset<PVPBattleMapPreset>
{
    public float radius;

    /// <summary>Where the ten units start, the five of the player first; null for an empty place.</summary>
    public PVPCharacterPosition?[] characterPosList = [];
    public PVPMovableObjectPosition[] movableObjectPosList = [];
}
