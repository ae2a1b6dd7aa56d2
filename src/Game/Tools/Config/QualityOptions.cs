namespace Kelto;

/// <summary>Available values for the graphics options.</summary>
public static class QualityOptions
{
    static readonly QualityData[] qualities =
    [
        new()
        {
            physicalSimulation = false, reflectionEffect = false, sceneDynamic = false, HDR = false,
            qualityLevel = 1, ShadowLevel = 2, FPSLimitLevel = 0, AntiAliasing = 1,
        },
        new() { reflectionEffect = false, qualityLevel = 1, ShadowLevel = 1, FPSLimitLevel = 0, AntiAliasing = 2 },
        new(),
    ];

    static readonly int[] frameRates = [30, 60], samples = [0, 2, 4, 8];

    extension(ConstData)
    {
        /// <summary>Graphics qualities, from the lowest to the highest.</summary>
        public static QualityData[] qualityDatas => qualities;

        public static int[] FPSLimits => frameRates;

        /// <summary>Available strengths of the anti-aliasing, as the number of samples for each pixel.</summary>
        public static int[] AntiAliasings => samples;
    }
}
