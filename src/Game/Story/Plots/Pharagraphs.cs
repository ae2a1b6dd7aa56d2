namespace Kelto;

/// <summary>
/// A line of a story with all that is seen and heard then. A to E are the places on the stage.
/// The children are where it goes on: after the options A, B and C, in this order, if there are any.
/// </summary>
public sealed class Pharagraphs
{
    /// <summary>Where it stands in its plot.</summary>
    public int pharagraphsIndex;

    /// <summary>Where the editor shows it.</summary>
    public Vector2 TreePosition;

    public List<int> parentNodeIndex = [], childNodeIndex = [];

    /// <summary>What is said, or else what somebody of the player's team says by her personality.</summary>
    public int pharagraphsID, gentleID, energyID, naturalID, indifferentID, arrogantID;

    /// <summary>The places of those who speak.</summary>
    public string actor = "";

    /// <summary>Who is seen on each place.</summary>
    public string A_CG = "", B_CG = "", C_CG = "", D_CG = "", E_CG = "";

    /// <summary>Empty keeps what is there, "None" takes it away.</summary>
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

    /// <summary>Who of the player's team takes the place of the picture.</summary>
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
