namespace Kelto.BattleScene;

/// <summary>Camera views for all moments of a battle. The settings of each arena are in <see cref="CameraData"/>.</summary>
public sealed class CameraViews : DataAsset
{
    /// <summary>Start of a battle: both sides face each other.</summary>
    public CameraView opening = new();

    /// <summary>The player selects a target. The narrow field of view makes distant units almost as large as near ones.</summary>
    public CameraView choice = new();

    /// <summary>The player selects a landing position. The ground must be visible.</summary>
    public CameraView landing = new();

    /// <summary>Companions start a formation.</summary>
    public CameraView formation = new();

    /// <summary>Summoned units arrive.</summary>
    public CameraView arrival = new();

    /// <summary>A boss starts its turn, and a boss uses its ultimate.</summary>
    public CameraView chief = new(), chiefUltimate = new();

    /// <summary>A unit prepares its ultimate.</summary>
    public CameraView ultimate = new();

    /// <summary>All targets of an ultimate.</summary>
    public CameraView victims = new();

    /// <summary>The winning units after a battle.</summary>
    public CameraView victory = new();

    /// <summary>A normal attack.</summary>
    public CameraView blow = new();

    /// <summary>Close-up of the attacker's and the target's faces at a strong hit.</summary>
    public CameraView faces = new();

    /// <summary>Just before an ultimate hits. The attacker is closer to the camera, so that it looks as large as the target.</summary>
    public CameraView strike = new();

    /// <summary>Ultimate in which the attacker runs past its target, towards the camera.</summary>
    public CameraView passed = new();

    /// <summary>Ultimate with a projectile: first the attacker, then the target.</summary>
    public CameraView thrown = new();

    /// <summary>The moment at which an ultimate hits.</summary>
    public CameraView contact = new();

    /// <summary>The target of a projectile that comes from far away.</summary>
    public CameraView struck = new();

    /// <summary>A unit at its landing position after its ultimate.</summary>
    public CameraView landed = new();

    /// <summary>Defeat of the last enemy.</summary>
    public CameraView fall = new();

    /// <summary>Critical attacks, by the attacker's weapon.</summary>
    public Dictionary<WeaponType, CameraView> critical = [];
}
