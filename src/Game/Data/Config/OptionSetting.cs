/*
 * Holds the game's options as plain public fields, whose initializers are the values of a new
 * instance: each volume starts at 0.8 with its switch on, all notices are on, and only MSAA starts
 * off.
 */
namespace Kelto;

/// <summary>The options of the game.</summary>
public class OptionSetting
{
    public bool IsShakeEffect = true, IsAutoLockNewSB = true;
    public int typeSpeedIndex = 1;

    /// <summary>One of <see cref="ConstData.qualityDatas"/>, or 3 for <see cref="qualityData"/>.</summary>
    public int qualityLevel = 2;
    public QualityData qualityData = new();
    public bool MSAA;

    public bool isBGMLevelChange = true;
    public float bgmLevel = 0.8f;
    public bool isSoundEffectLevelChange = true;
    public float soundEffectLevel = 0.8f;
    public bool isVoiceLevelChange = true;
    public float voiceLevel = 0.8f;

    public bool isNotice = true, isErrandNotice = true, isMaterialNotice = true, isForgingNotice = true, isEventNotice = true, isOfficialNotice = true;
}
