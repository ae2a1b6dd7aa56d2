namespace Kelto.MainScene;

/// <summary>How finely the game is drawn, and how fast. The single things can be chosen only by those who want to choose all of them.</summary>
public sealed class QualityUI : OptionPage
{
    [Authored] public ButtonsGroup qualityLevel = null!;

    /// <summary>The single things, which follow the level unless it is the player's own.</summary>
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
        // The lowest quality draws without anti-aliasing, whatever its record says: without a graphics card, it would take more than twice as long.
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
