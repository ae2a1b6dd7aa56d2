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
        BindAll(PhysicalSimulation, static isOn => Data.physicalSimulation = isOn);
        BindAll(ReflectionEffect, static isOn => Data.reflectionEffect = isOn);
        BindAll(SceneDynamic, static isOn => Data.sceneDynamic = isOn);
        BindAll(HDR, static isOn => Data.HDR = isOn);
        BindAll(Quality, static index => Data.qualityLevel = index);
        BindAll(Shadow, static index => Data.ShadowLevel = index);
        BindAll(FPSLimit, static index => Data.FPSLimitLevel = index);
        BindAll(AntiAliasing, static index => Data.AntiAliasing = index);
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

    void BindAll(Toggle toggle, Action<bool> store) => Bind(toggle, store + (static _ => Apply()));

    void BindAll(ButtonsGroup choice, Action<int> store) => Bind(choice, store + (static _ => Apply()));
}
