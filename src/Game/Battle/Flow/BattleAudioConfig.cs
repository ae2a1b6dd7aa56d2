namespace Kelto.BattleScene;

/// <summary>What is heard at the great moments of a battle.</summary>
public sealed class BattleAudioConfig : DataAsset
{
    /// <summary>Of a battle or wave, and of a match.</summary>
    public AudioSetting? BattleStartSE, BattleStartSE_PVP;

    /// <summary>While the player sees how it went.</summary>
    public AudioSetting? VictoryBGM, FailBGM;

    public AudioSetting? UltCutInSE, FormationSE;

    /// <summary>Of the game of acupoints.</summary>
    public AudioSetting? AcupointStartSE, AcupointOnHitSE;
}
