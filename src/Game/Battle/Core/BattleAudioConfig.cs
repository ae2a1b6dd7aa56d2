namespace Kelto.BattleScene;

/// <summary>Sounds and music for the main moments of a battle.</summary>
public sealed class BattleAudioConfig : DataAsset
{
    /// <summary>Sound at the start of a battle or a wave.</summary>
    public AudioSetting? BattleStartSE;

    /// <summary>Sound at the start of a match against another player.</summary>
    public AudioSetting? BattleStartSE_PVP;

    /// <summary>Music of the result screen after a victory.</summary>
    public AudioSetting? VictoryBGM;

    /// <summary>Music of the result screen after a defeat.</summary>
    public AudioSetting? FailBGM;

    /// <summary>Sound of the full-screen picture that appears before an ultimate.</summary>
    public AudioSetting? UltCutInSE;

    /// <summary>Sound when units make a formation.</summary>
    public AudioSetting? FormationSE;

    /// <summary>Sound at the start of the minigame in which the player taps weak points (acupoints) of an enemy.</summary>
    public AudioSetting? AcupointStartSE;

    /// <summary>Sound when the player taps a weak point (acupoint) of an enemy.</summary>
    public AudioSetting? AcupointOnHitSE;
}
