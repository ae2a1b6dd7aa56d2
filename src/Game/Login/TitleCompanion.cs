namespace Kelto.LoginScene;

/// <summary>A companion on the title screen. She fades in from the side when her picture is loaded.</summary>
public sealed class TitleCompanion : Component
{
    const float SlideSeconds = 1.1f, SlideDistance = 220;

    /// <summary>Minimum distance to the edge of a narrow screen, in UI units.</summary>
    const float Margin = 240;

    static readonly Color startColor = Color.Parse("#33233f");

    [Authored] public string picture = "";
    [Authored] public RawImage animatedPicture = null!;
    [Authored] public Color light = Color.White;

    /// <summary>Minimum width of the screen in UI units. On a narrower one, the companion is hidden.</summary>
    [Authored] public float minScreenWidth;

    float originalX;

    protected override void OnStarted()
    {
        originalX = Transform.LocalPosition.X;
        Appear().Forget();
    }

    protected override void OnUpdate()
    {
        var width = ((RectTransform)Transform.Parent!).Width;
        var farthest = width / 2 - Margin;
        Transform.LocalPosition = Transform.LocalPosition with { X = Math.Clamp(originalX, -farthest, farthest) };
        animatedPicture.Object.ActiveSelf = width >= minScreenWidth;
    }

    async Task Appear()
    {
        if (await SpineTools.GetSpinePrefab(picture) is not { } template || IsDestroyed) return;
        var portrait = SpineTools.CreateSpineObjWithRenderTexture(template, 1, animatedPicture.Object, SpineTools.CamOSizeType.CharacterTools);
        portrait.Add<PortraitExpression>().SetMood("", toRight: originalX < 0, isImmediate: true);
        animatedPicture.Color = startColor;
        animatedPicture.ColorTo(light, SlideSeconds);
        animatedPicture.Transform.LocalPosition = new Vector3(MathF.Sign(originalX) * SlideDistance, 0, 0);
        animatedPicture.Transform.MoveXTo(0, SlideSeconds).With(Ease.OutCubic);
    }
}
