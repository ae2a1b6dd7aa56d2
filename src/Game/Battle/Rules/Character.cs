namespace Kelto.BattleScene;

/// <summary>A fighter in a battle.</summary>
[Unbuilt]
public class Character
{
    public int BattleID;
    public Faction Faction;
    public WeaponType WeaponType;
    public CharacterAttr Attr = new();
    public Vector3 Position;
    public float ColliderRadius;

    public int GetHp() => 0;

    /// <summary>Where she would stand, while that is only being tried; else where she stands.</summary>
    public Vector3 TryGetPhantonPosition() => Position;
}
