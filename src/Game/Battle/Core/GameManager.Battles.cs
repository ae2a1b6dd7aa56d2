using Kelto.BattleScene;

namespace Kelto;

// Data that the menus and a battle share.
public sealed partial class GameManager
{
    /// <summary>Waves and stories of the current battle.</summary>
    public BattleData battleData { get; } = new();

    public PVPBattleData pvpBattleData { get; } = new();

    public BattleEnterMode EnterMode { get; set; }

    /// <summary>What the player last selected with the button for automatic battle: true for on. Nothing reads it, because each battle begins with "off".</summary>
    public bool AutoBattle { get; set; }

    /// <summary>The player's units in a test battle, which is not reported to the server: their IDs in the table of companions. Null for no units.</summary>
    public int[]? OffLineSBPresetIDs { get; set; }

    /// <summary>Level of the player's units in a test battle.</summary>
    public int OffLineSBLevel { get; set; } = 1;

    /// <summary>Runs when the battle is decided. The argument is true if the player has won.</summary>
    public Action<bool>? GameOverCallBack { get; set; }

    /// <summary>Runs when the player leaves the battle. The argument is true if the player has won.</summary>
    public Action<bool>? ExitBattleScene { get; set; }
}
