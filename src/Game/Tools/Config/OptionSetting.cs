namespace Kelto;

/// <summary>Options that the player can change.</summary>
public class OptionSetting
{
    public bool IsShakeEffect = true, IsAutoLockNewSB = true;
    public int typeSpeedIndex = 1;

    /// <summary>Index in <see cref="ConstData.qualityDatas"/>, or 3 for the player's own choice in <see cref="qualityData"/>.</summary>
    public int qualityLevel = 2;
    public QualityData qualityData = new();
    public bool MSAA = true;

    public bool isBGMLevelChange = true;
    public float bgmLevel = 0.8f;
    public bool isSoundEffectLevelChange = true;
    public float soundEffectLevel = 0.8f;
    public bool isVoiceLevelChange = true;
    public float voiceLevel = 0.8f;

    public bool isNotice = true, isErrandNotice = true, isMaterialNotice = true, isForgingNotice = true, isEventNotice = true, isOfficialNotice = true;

    /// <summary>Selects a graphics quality.</summary>
    /// <param name="level">Index in <see cref="ConstData.qualityDatas"/>, or 3 to keep <see cref="qualityData"/> as the player's own choice.</param>
    public void SelectQuality(int level)
    {
        qualityLevel = level;
        if (level < ConstData.qualityDatas.Length) qualityData = ConstData.qualityDatas[level].Copy();
        ApplyQuality();
    }

    /// <summary>Applies the selected quality to the engine.</summary>
    public void ApplyQuality()
    {
        MSAA = qualityData.AntiAliasing > 0;
        Quality.Level = qualityLevel;
        Quality.TextureReduction = qualityData.qualityLevel;
        Quality.HasReflections = qualityData.reflectionEffect;
        Loop.TargetFrameRate = qualityData.FPSLimit;
        if (qualityLevel < ConstData.qualityDatas.Length) return;
        Quality.Shadows = (ShadowQuality)Math.Clamp(qualityData.ShadowLevel, 0, (int)ShadowQuality.None);
        Quality.Samples = Math.Max(1, ConstData.AntiAliasings[qualityData.AntiAliasing]);
    }

    /// <summary>Corrects invalid values, because the player may have edited the settings file.</summary>
    public void Clamp()
    {
        bgmLevel = Math.Clamp(bgmLevel, 0, 1);
        soundEffectLevel = Math.Clamp(soundEffectLevel, 0, 1);
        voiceLevel = Math.Clamp(voiceLevel, 0, 1);
        typeSpeedIndex = Math.Clamp(typeSpeedIndex, 0, 2);
        qualityLevel = Math.Clamp(qualityLevel, 0, ConstData.qualityDatas.Length);
        if (qualityLevel < ConstData.qualityDatas.Length) qualityData = ConstData.qualityDatas[qualityLevel].Copy();
        qualityData.qualityLevel = Math.Clamp(qualityData.qualityLevel, 0, 2);
        qualityData.FPSLimitLevel = Math.Clamp(qualityData.FPSLimitLevel, 0, ConstData.FPSLimits.Length - 1);
        qualityData.AntiAliasing = Math.Clamp(qualityData.AntiAliasing, 0, ConstData.AntiAliasings.Length - 1);
    }
}
