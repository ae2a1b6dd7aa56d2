namespace Kelto.BattleScene;

/// <summary>What one hit does.</summary>
[Unbuilt]
public class DamageTemp
{
    public int undererBattleID;
    public bool isMiss, isCri;
}
