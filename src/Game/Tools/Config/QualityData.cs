namespace Kelto;

/// <summary>How finely the game is drawn.</summary>
public class QualityData
{
    public bool physicalSimulation = true, reflectionEffect = true, sceneDynamic = true, HDR = true;

    /// <summary>How far textures are reduced.</summary>
    public int qualityLevel;

    /// <summary>0 for all shadows, 1 for hard ones only, 2 for none.</summary>
    public int ShadowLevel;

    /// <summary>Steps of <see cref="ConstData.FPSLimits"/> and <see cref="ConstData.AntiAliasings"/>.</summary>
    public int FPSLimitLevel = 1, AntiAliasing = 3;

    public QualityData Copy() => (QualityData)MemberwiseClone();

    public int FPSLimit => ConstData.FPSLimits[FPSLimitLevel];
}
