using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the cut-ins: full-screen pictures that appear when a unit uses its ultimate.</summary>
sealed class UltimateCutIns(SceneObject skillCutCamera)
{
    /// <summary>Time from the start of an ultimate's full-screen picture until it covers the whole battlefield, in seconds.</summary>
    const float OpeningTime = 0.17f;

    /// <summary>Time before the end of an ultimate's full-screen picture at which the battlefield becomes visible again, in seconds.</summary>
    const float ClosingTime = 0.2f;

    /// <summary>
    /// Factor by which the full-screen picture of an ultimate is enlarged on the canvas. Its template is built in world units, and each of them is 100 canvas
    /// units.
    /// </summary>
    static readonly Vector3 size = new(100, 100, 1);

    readonly Dictionary<string, SceneObject> skillCutDict = [];

    public SceneObject? Find(string name) => skillCutDict.GetValueOrDefault(name);

    /// <summary>Creates the full-screen picture (cut-in) for the ultimate of a unit. Units with the same picture share it.</summary>
    public async Task Create(Character unit)
    {
        if (skillCutCamera.Child("SkillCutCanvas") is not { } canvas) return;
        if (await AddressableTools.LoadAssetAsync<SceneObject>(unit.UltimateSkillCutKey, i_isPacked: true) is not { } template)
            return;
        unit.Appearance.UltimateSkillCut = template;
        if (skillCutDict.ContainsKey(template.Name)) return;
        var cut = skillCutDict[template.Name] = template.Copy(canvas);
        cut.ActiveSelf = false;

        var animator = cut.Get<Animator>()!;
        animator.MarkerReached = static sound => AudioController.Instance?.PlaySE(sound).Forget();
        await Task.WhenAll(animator.Controller!.Clips[0].Markers.Select(static mark => AddressableTools.LoadAssetAsync<AudioClip>(mark.Name)));
    }

    /// <summary>Shows the full-screen picture (cut-in) of an ultimate. A tap ends it. The battlefield is not rendered while the picture covers it.</summary>
    /// <param name="opened">Called when the picture covers the battlefield.</param>
    /// <param name="closing">Called when the picture begins to disappear.</param>
    public IEnumerator Play(SceneObject cut, Action opened, Action closing)
    {
        AudioController.Instance?.PlaySE(BattleManager.GetInstance()!.battleAudioConfig.UltCutInSE);
        cut.Transform.LocalScale = size;
        cut.Child("sprite")!.Get<Animation>()?.Enabled = ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false };
        var cameraSystem = Core.GetSystem<BattleCameraSystem>()!;
        try
        {
            skillCutCamera.ActiveSelf = true;
            AdjustSkillCutInstanceBgResolution(cut);
            cut.ActiveSelf = true;
            // The animation has already started in this frame, so subtract this frame's duration. On a slow device, the animation would otherwise end before
            // the battlefield is rendered again, and the screen would stay dark.
            var closed = Clock.Time - Clock.Delta + cut.Get<Animator>()!.Controller!.Clips[0].Length;
            yield return Wait.Seconds(OpeningTime);
            cameraSystem.IsOpen = false;
            opened();
            var isTapped = false;
            while (closed - Clock.Time > ClosingTime && !isTapped)
            {
                isTapped = Input.WasPressed(Key.MouseLeft);
                yield return null;
            }
            if (isTapped) AudioController.Instance?.StopSE();
            cameraSystem.IsOpen = true;
            closing();
            if (!isTapped) yield return Wait.Seconds(closed - Clock.Time);
        }
        finally
        {
            cameraSystem.IsOpen = true;
            cut.OrNull()?.ActiveSelf = false;
            skillCutCamera.OrNull()?.ActiveSelf = false;
        }
    }

    public void Release()
    {
        foreach (var cut in skillCutDict.Values) cut.OrNull()?.DestroyNow();
        skillCutDict.Clear();
    }

    /// <summary>Stretches the background of the full-screen picture to the shape of the screen. Characters and text keep their shape.</summary>
    static void AdjustSkillCutInstanceBgResolution(SceneObject cut)
    {
        var screen = new Vector3(cut.Parent!.Rect.Size / SystemTools.ReferenceSize, 1).DividedBy(size);
        cut.Child("mask")!.Transform.LocalScale = screen * 1.5f;
        foreach (var part in cut.Child("sprite")!.Transform.Children)
            if (!part.Name.Contains("character", StringComparison.OrdinalIgnoreCase) && !part.Name.Contains("word", StringComparison.OrdinalIgnoreCase))
                part.LocalScale = screen;
    }
}
