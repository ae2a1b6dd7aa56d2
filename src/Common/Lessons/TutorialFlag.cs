namespace Kelto;

/// <summary>Finished parts of the tutorial, as bits of <see cref="Networking.Player.TutorialStatus"/>.</summary>
[Flags]
public enum TutorialFlag
{
    MainScene = 1, CharacterInfo = 2, Accessory = 4, Spa = 8, Workshop = 16, Reform = 32, SoulFusion = 64, QuickBattle = 128, Formation = 256,

    /// <summary>Only the server sets this bit, when stage 104 is cleared.</summary>
    Stage104 = 512,

    /// <summary>Stands for all tutorial pages without a flag of their own. They do not open automatically.</summary>
    Null = 1024,

    /// <summary>The player has read what wounds do.</summary>
    Wound = 2048,
}
