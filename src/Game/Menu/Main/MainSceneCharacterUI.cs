using Kelto.AssetMenu;

namespace Kelto.MainScene;

/// <summary>Shows the secretary on the main screen: as an animated picture if there is one, otherwise as a still picture.</summary>
public sealed class MainSceneCharacterUI : UIView<MainUIControl>
{
    const float MinSecondsBetweenGlances = 6, MaxSecondsBetweenGlances = 15;

    /// <summary>Name of a second pose. It differs from the normal pose only in the position of one arm.</summary>
    const string OtherPose = "rest";

    [Authored] public RectTransform talkContentRect = null!;
    [Authored] public RectTransform talkBackground = null!;
    [Authored] public Image imageCG = null!;
    [Authored] public SceneObject skeletalObject = null!;
    [Authored] public Button characterCGBtn = null!;

    readonly LatestLoad template = new(), still = new();
    SpineObj? m_spineObj;
    float secondsUntilGlance = MinSecondsBetweenGlances;
    string pose = "";

    MainSceneTalkLines TalkLines => field ??= talkContentRect.Object.Get<MainSceneTalkLines>()!;

    public override void Initialize(SceneObject? setRootUI, MainUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        TalkLines.Object.ActiveSelf = true;
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        TalkLines.HideUI();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Hides the secretary. A picture that is still loading is ignored.</summary>
    public void ResetCg()
    {
        template.Cancel();
        still.Cancel();
        imageCG.Object.ActiveSelf = skeletalObject.ActiveSelf = false;
    }

    public void SetCharacterCgButton(Action i_act) => characterCGBtn.Clicked = i_act;

    public void SetupCg(FullBodyCGAssetMenu? i_cgAssetMenu)
    {
        if (i_cgAssetMenu is null) return;
        talkBackground.LocalPosition = i_cgAssetMenu.mainSceneTalkUIOffect;
        if (i_cgAssetMenu.type == CharacterCGType.Image) SetImage(i_cgAssetMenu).Forget();
        if (i_cgAssetMenu.type == CharacterCGType.Spine) template.Run(SpineTools.GetSpinePrefab(i_cgAssetMenu.name), found =>
        {
            if (found.Exists()) SetSpine(found, i_cgAssetMenu);
            else SetImage(i_cgAssetMenu).Forget();
        }).Forget();
    }

    public void SetSpine(SceneObject i_spineTemplate, FullBodyCGAssetMenu i_cgAssetMenu)
    {
        skeletalObject.ActiveSelf = true;
        m_spineObj.OrNull()?.Release();
        m_spineObj = SpineTools.CreateSpineObjWithRenderTexture(i_spineTemplate, 2, skeletalObject, SpineTools.CamOSizeType.Near);
        Place(skeletalObject.Transform, i_cgAssetMenu);
    }

    /// <summary>Shows a still picture of the secretary. If it cannot be loaded, the previous picture remains.</summary>
    public Task SetImage(FullBodyCGAssetMenu cgAssetMenu) => still.Run(AddressableTools.LoadAssetSpriteAsync(cgAssetMenu.name), sprite =>
    {
        imageCG.Object.ActiveSelf = true;
        if (!sprite.Exists()) return;
        imageCG.Sprite = sprite;
        Place(imageCG.Transform, cgAssetMenu);
    });

    /// <summary>Adapts the face to the spoken text. Every 6 to 15 seconds, the secretary looks around and changes her pose.</summary>
    protected override void OnUpdate()
    {
        if (m_spineObj.OrNull()?.skeletionAnimation is not { } puppet) return;
        var face = m_spineObj!.Object.GetOrAdd<PortraitExpression>();
        face.Speak(TalkLines.IsSpeaking);
        face.SetMood(TalkLines.Mood != "" ? TalkLines.Mood : pose, toRight: true, isImmediate: false);
        if ((secondsUntilGlance -= Clock.Delta) > 0) return;
        secondsUntilGlance = Chance.Between(MinSecondsBetweenGlances, MaxSecondsBetweenGlances);
        puppet.Play("Glance").Completed += () =>
        {
            puppet.Play("Idle", loops: true);
            pose = pose == "" ? OtherPose : "";
        };
    }

    static void Place(Transform picture, FullBodyCGAssetMenu cgAssetMenu)
        => (picture.LocalPosition, picture.LocalScale) = (cgAssetMenu.mainSceneOffset, cgAssetMenu.mainSceneImageScale);
}
