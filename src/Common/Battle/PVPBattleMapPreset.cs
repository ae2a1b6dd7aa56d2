namespace Kelto;

/// <summary>Table of arenas for matches between players.</summary>
public class PVPBattleMapPreset : NamePreset<PVPBattleMapPreset>
{
    public float radius;

    /// <summary>Start positions of the ten units, those of the player first; null for an empty position.</summary>
    public PVPCharacterPosition?[] characterPosList = [];
    public PVPMovableObjectPosition[] movableObjectPosList = [];
}
