namespace Kelto;

/// <summary>Graphics settings.</summary>
public class QualityData
{
    public bool physicalSimulation = true, reflectionEffect = true, sceneDynamic = true, HDR = true;

    /// <summary>Reduction of the texture size: 0 for full size. Each step halves it.</summary>
    public int qualityLevel;

    /// <summary>Shadow quality: 0 for all shadows, 1 for hard shadows only, 2 for no shadows.</summary>
    public int ShadowLevel;

    /// <summary>Index of the frame rate limit in <see cref="ConstData.FPSLimits"/>.</summary>
    public int FPSLimitLevel = 1;

    /// <summary>Strength of the anti-aliasing, as an index in <see cref="ConstData.AntiAliasings"/>.</summary>
    public int AntiAliasing = 3;

    public QualityData Copy() => (QualityData)MemberwiseClone();

    public int FPSLimit => ConstData.FPSLimits[FPSLimitLevel];
}
