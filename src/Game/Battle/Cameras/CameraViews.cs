namespace Kelto.BattleScene;

/// <summary>From where a battle is seen, moment by moment. What each arena wants of its own is its <see cref="CameraData"/>.</summary>
public sealed class CameraViews : DataAsset
{
    /// <summary>A battle begins: both sides face each other, as large as they can be, below the arena's landmark.</summary>
    public CameraView opening = new();

    /// <summary>The player chooses whom to attack. The lens is long, so that those behind are hardly smaller than those before.</summary>
    public CameraView choice = new();

    /// <summary>The player chooses where to land, and has to see the ground.</summary>
    public CameraView landing = new();

    /// <summary>Friends make a formation.</summary>
    public CameraView formation = new();

    /// <summary>Somebody is called up.</summary>
    public CameraView arrival = new();

    /// <summary>A chief has the turn, and uses its ultimate.</summary>
    public CameraView chief = new(), chiefUltimate = new();

    /// <summary>Somebody gathers her strength for her ultimate.</summary>
    public CameraView ultimate = new();

    /// <summary>All who have felt it.</summary>
    public CameraView victims = new();

    /// <summary>Whoever has won.</summary>
    public CameraView victory = new();

    /// <summary>Somebody attacks.</summary>
    public CameraView blow = new();

    /// <summary>The moment of a great blow: both faces, and nothing else.</summary>
    public CameraView faces = new();

    /// <summary>An ultimate is about to fall: she who strikes is nearer than whoever will feel it, and as large, however large that is.</summary>
    public CameraView strike = new();

    /// <summary>In her ultimate she runs past whoever will feel it, toward whoever looks on.</summary>
    public CameraView passed = new();

    /// <summary>An ultimate is thrown: she who throws it, and then whom it strikes.</summary>
    public CameraView thrown = new();

    /// <summary>An ultimate falls: the picture that one remembers.</summary>
    public CameraView contact = new();

    /// <summary>Somebody is struck by what was thrown from afar.</summary>
    public CameraView struck = new();

    /// <summary>Somebody is back in her place after her ultimate.</summary>
    public CameraView landed = new();

    /// <summary>The last foe falls.</summary>
    public CameraView fall = new();

    /// <summary>Critical attacks, by weapon.</summary>
    public Dictionary<WeaponType, CameraView> critical = [];
}
