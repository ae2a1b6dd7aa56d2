namespace Kelto.MainScene;

/// <summary>Options page for the graphics quality and the frame rate. The player can change single settings only at the quality level "custom".</summary>
public sealed class QualityUI : OptionPage
{
    [Authored] public ButtonsGroup qualityLevel = null!;

    /// <summary>Contains the single settings. It is disabled at all quality levels except "custom".</summary>
    [Authored] public Group regions = null!;

    [Authored] public Toggle PhysicalSimulation = null!, ReflectionEffect = null!, SceneDynamic = null!, HDR = null!;
    [Authored] public ButtonsGroup Quality = null!, Shadow = null!, FPSLimit = null!, AntiAliasing = null!;

    static QualityData Data => Options.qualityData;

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Bind(qualityLevel, QualityLevelbtnsAction);
        BindAndApply(PhysicalSimulation, static isOn => Data.physicalSimulation = isOn);
        BindAndApply(ReflectionEffect, static isOn => Data.reflectionEffect = isOn);
        BindAndApply(SceneDynamic, static isOn => Data.sceneDynamic = isOn);
        BindAndApply(HDR, static isOn => Data.HDR = isOn);
        BindAndApply(Quality, static index => Data.qualityLevel = index);
        BindAndApply(Shadow, static index => Data.ShadowLevel = index);
        BindAndApply(FPSLimit, static index => Data.FPSLimitLevel = index);
        BindAndApply(AntiAliasing, static index => Data.AntiAliasing = index);
    }

    public void QualityLevelbtnsAction(int curIndex)
    {
        Options.SelectQuality(curIndex);
        Apply();
        Refresh();
    }

    protected override void Refresh()
    {
        var isOwn = Options.qualityLevel == ConstData.qualityDatas.Length;
        (regions.Interactable, regions.Alpha) = (isOwn, isOwn ? 1 : 0.45f);
        qualityLevel.Select(Options.qualityLevel);
        PhysicalSimulation.SetQuietly(Data.physicalSimulation);
        ReflectionEffect.SetQuietly(Data.reflectionEffect);
        SceneDynamic.SetQuietly(Data.sceneDynamic);
        HDR.SetQuietly(Data.HDR);
        Quality.Select(Data.qualityLevel);
        Shadow.Select(Data.ShadowLevel);
        FPSLimit.Select(Data.FPSLimitLevel);
        // Show the anti-aliasing that is really used. The lowest quality never uses any,
        // because without a graphics card, rendering would take more than twice as long.
        AntiAliasing.Select(Array.FindLastIndex(ConstData.AntiAliasings, static samples => samples <= Engine.Quality.Samples));
    }

    static void Apply()
    {
        Options.ApplyQuality();
        GameManager.GetInstance()?.SetCameraSetting();
    }

    void BindAndApply(Toggle toggle, Action<bool> store) => Bind(toggle, store + (static _ => Apply()));

    void BindAndApply(ButtonsGroup choice, Action<int> store) => Bind(choice, store + (static _ => Apply()));
}
