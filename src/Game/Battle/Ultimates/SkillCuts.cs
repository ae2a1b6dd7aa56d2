using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The pictures that open over the battle when somebody uses her ultimate.</summary>
sealed class SkillCuts(SceneObject skillCutCamera)
{
    /// <summary>So long after its beginning a picture hides the field, and so long before its end one sees it again.</summary>
    const float OpeningTime = 0.17f, ClosingTime = 0.2f;

    /// <summary>The templates are laid out in units of the world.</summary>
    static readonly Vector3 size = new(100, 100, 1);

    readonly Dictionary<string, SceneObject> skillCutDict = [];

    public SceneObject? Find(string name) => skillCutDict.GetValueOrDefault(name);

    /// <summary>Makes the picture of somebody, unless she shares that of another.</summary>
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

    /// <summary>Shows a picture, which a tap ends. As long as it hides the field, that is not drawn.</summary>
    /// <param name="opened">What happens behind it.</param>
    /// <param name="closing">What one sees as soon as it closes.</param>
    public IEnumerator Play(SceneObject cut, Action opened, Action closing)
    {
        AudioController.Instance?.PlaySE(BattleManager.GetInstance()!.battleAudioConfig.UltCutInSE);
        cut.Transform.LocalScale = size;
        cut.Child("sprite")!.Get<Animation>()?.Enabled = ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false };
        var eyes = Core.GetSystem<BattleCameraSystem>()!;
        try
        {
            skillCutCamera.ActiveSelf = true;
            AdjustSkillCutInstanceBgResolution(cut);
            cut.ActiveSelf = true;
            // It moves on in this frame already. Where frames are long, it would else have ended before the field is seen again, and leave the dark behind.
            var closed = Clock.Time - Clock.Delta + cut.Get<Animator>()!.Controller!.Clips[0].Length;
            yield return Wait.Seconds(OpeningTime);
            eyes.IsOpen = false;
            opened();
            var isTapped = false;
            while (closed - Clock.Time > ClosingTime && !isTapped)
            {
                isTapped = Input.WasPressed(Key.MouseLeft);
                yield return null;
            }
            if (isTapped) AudioController.Instance?.StopSE();
            eyes.IsOpen = true;
            closing();
            if (!isTapped) yield return Wait.Seconds(closed - Clock.Time);
        }
        finally
        {
            eyes.IsOpen = true;
            cut.OrNull()?.ActiveSelf = false;
            skillCutCamera.OrNull()?.ActiveSelf = false;
        }
    }

    public void Release()
    {
        foreach (var cut in skillCutDict.Values) cut.OrNull()?.DestroyNow();
        skillCutDict.Clear();
    }

    /// <summary>Stretches the background to the screen. People and letters keep their shape.</summary>
    static void AdjustSkillCutInstanceBgResolution(SceneObject cut)
    {
        var screen = new Vector3(cut.Parent!.Rect.Size / SystemTools.ReferenceSize, 1).DividedBy(size);
        cut.Child("mask")!.Transform.LocalScale = screen * 1.5f;
        foreach (var part in cut.Child("sprite")!.Transform.Children)
            if (!part.Name.Contains("character", StringComparison.OrdinalIgnoreCase) && !part.Name.Contains("word", StringComparison.OrdinalIgnoreCase))
                part.LocalScale = screen;
    }
}
