namespace Kelto;

/// <summary>
/// A line of a story, with its characters, sounds and effects. A to E are the character slots.
/// <c>childNodeIndex</c> contains the next lines. If the line has choices, they are in the order of the choices A, B and C.
/// </summary>
public sealed class Pharagraphs
{
    /// <summary>Index of the line in its story.</summary>
    public int pharagraphsIndex;

    /// <summary>Position of the line in the story editor.</summary>
    public Vector2 TreePosition;

    public List<int> parentNodeIndex = [], childNodeIndex = [];

    /// <summary>ID of the text. If it is 0, a member of the player's team speaks, and the other IDs are the texts for each personality.</summary>
    public int pharagraphsID, gentleID, energyID, naturalID, indifferentID, arrogantID;

    /// <summary>Letters of the speakers' character slots, such as "A".</summary>
    public string actor = "";

    /// <summary>Name of the picture in each character slot. Empty if the slot is free.</summary>
    public string A_CG = "", B_CG = "", C_CG = "", D_CG = "", E_CG = "";

    /// <summary>Name of the background. An empty name keeps the previous background; "None" removes it.</summary>
    public string background = "";

    public string slidePicture = "", BGM = "", voice = "";
    public bool AisLeader, BisLeader, CisLeader;
    public CG_act A_CG_Act;
    public float A_Act_Time;
    public CG_act B_CG_Act;
    public float B_Act_Time;
    public CG_act C_CG_Act;
    public float C_Act_Time;
    public CG_act D_CG_Act;
    public float D_Act_Time;
    public CG_act E_CG_Act;
    public float E_Act_Time;
    public string A_Effect = "", B_Effect = "", C_Effect = "", D_Effect = "", E_Effect = "";
    public EffectPosition AEffectPosition, BEffectPosition, CEffectPosition, DEffectPosition, EEffectPosition;
    public ScreenEffect screenEffect;
    public bool screenShake;
    public TalkEvent talkEvent;
    public int eventID;

    /// <summary>
    /// Member of the player's team who appears in each character slot; <c>NoTeamMate</c> if the slot shows the character from <see cref="A_CG"/> to
    /// <see cref="E_CG"/>.
    /// </summary>
    public TeamMateTalk AteamMateTalk, BteamMateTalk, CteamMateTalk, DteamMateTalk, EteamMateTalk;

    public int optionAID, optionAJump, favorabilityA;
    public int optionBID, optionBJump, favorabilityB;
    public int optionCID, optionCJump, favorabilityC;

    public enum ScreenEffect
    {
        Null, Dark, Gray, Yellow, White, Flash,
    }

    public enum CG_act
    {
        Null, Shake, QuickShake, Move, ReturnMove, Sink,
    }

    public enum TalkEvent
    {
        Null, EnterStage, EnterBattle, PlayFilm,
    }

    public enum TeamMateTalk
    {
        NoTeamMate, Leader, Member1, Member2, Member3, Member4,
    }

    public enum EffectPosition
    {
        NoEffect, Center, LeftTop,
    }
}
