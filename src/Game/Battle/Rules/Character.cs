namespace Kelto.BattleScene;

/// <summary>A fighter in a battle.</summary>
[Unbuilt]
public class Character
{
    public int BattleID;

    /// <summary>The unit of the player that she is; 0 for none.</summary>
    public long SBID;
    public Faction Faction;
    public WeaponType WeaponType;
    public CharacterAttr Attr = new();
    public Vector3 Position;
    public float ColliderRadius;
    public bool IsDead;

    public CharacterModel? model;

    public SceneObject? SceneObject => model?.CharacterGameObject;

    public int GetHp() => 0;

    /// <summary>Where she would stand, while that is only being tried; else where she stands.</summary>
    public Vector3 TryGetPhantonPosition() => Position;
}
