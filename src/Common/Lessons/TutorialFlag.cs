namespace Kelto;

/// <summary>What the player has learned, as bits of <see cref="Networking.Player.TutorialStatus"/>.</summary>
[Flags]
public enum TutorialFlag
{
    MainScene = 1, CharacterInfo = 2, Accessory = 4, Spa = 8, Workshop = 16, Reform = 32, SoulFusion = 64, QuickBattle = 128, Formation = 256,

    /// <summary>Only the server sets it, when stage 104 is cleared.</summary>
    Stage104 = 512,

    /// <summary>Stands for pages that are no first-time tip.</summary>
    Null = 1024,

    /// <summary>The player knows what wounds do.</summary>
    Wound = 2048,
}
