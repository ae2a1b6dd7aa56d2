namespace Kelto.BattleScene;

/// <summary>Camera views for all moments of a battle. They are the same in all arenas. What differs between arenas is in <see cref="CameraData"/>.</summary>
public sealed class CameraViews : DataAsset
{
    /// <summary>View at the start of a battle, when both sides face each other.</summary>
    public CameraView opening = new();

    /// <summary>View while the player selects a target. The narrow field of view makes distant units almost as large as near ones.</summary>
    public CameraView choice = new();

    /// <summary>View while the player selects a landing position. It shows the ground around the target.</summary>
    public CameraView landing = new();

    /// <summary>View when units gather for a formation.</summary>
    public CameraView formation = new();

    /// <summary>View when summoned units arrive.</summary>
    public CameraView arrival = new();

    /// <summary><c>chief</c> is the view of a boss at the start of its turn, <c>chiefUltimate</c> the view before it uses its ultimate.</summary>
    public CameraView chief = new(), chiefUltimate = new();

    /// <summary>View of a unit that prepares its ultimate.</summary>
    public CameraView ultimate = new();

    /// <summary>View of all targets of an ultimate.</summary>
    public CameraView victims = new();

    /// <summary>View of the winning units after a battle.</summary>
    public CameraView victory = new();

    /// <summary>View during a normal attack.</summary>
    public CameraView blow = new();

    /// <summary>Close-up of the faces of attacker and target at a strong hit.</summary>
    public CameraView faces = new();

    /// <summary>View just before an ultimate hits. The attacker is nearer to the camera than the target.</summary>
    public CameraView strike = new();

    /// <summary>View of an ultimate in which the attacker runs past its target and towards the camera.</summary>
    public CameraView passed = new();

    /// <summary>View of an ultimate with a projectile: first of the attacker, then of the target.</summary>
    public CameraView thrown = new();

    /// <summary>View at the moment when an ultimate hits.</summary>
    public CameraView contact = new();

    /// <summary>View of a distant target when a thrown weapon hits it.</summary>
    public CameraView struck = new();

    /// <summary>View of a unit that has returned to its position after its ultimate.</summary>
    public CameraView landed = new();

    /// <summary>View of the last enemy while it falls down after its defeat.</summary>
    public CameraView fall = new();

    /// <summary>Views of an attack with a critical hit, for each weapon type of the attacker.</summary>
    public Dictionary<WeaponType, CameraView> critical = [];
}
