namespace Kelto;

// Background of the story scene, and the picture that some lines show in front of it. That picture slides in from the side.
public sealed partial class TalkUI
{
    const float BackgroundSeconds = 1, SlideSeconds = 1;

    /// <summary>Initial distance between the center of the screen and the nearer edge of the sliding picture, in canvas units.</summary>
    const float SlideStartX = 1024;

    /// <summary>Height of the sliding picture's center above the center of the screen, in canvas units.</summary>
    const float SlideHeight = 175;

    /// <summary>Distance by which the sliding picture slowly moves up and down while it is visible, in canvas units.</summary>
    const float SlideHover = 12;

    /// <summary>Time in which the sliding picture slowly moves up or down once, in seconds.</summary>
    const float SlideHoverSeconds = 1.8f;

    const string Nothing = "None";

    /// <summary>Plain image behind the backgrounds of the story. It hides the game while the backgrounds fade in and out.</summary>
    [Authored] public Image ground = null!;

    [Authored] public Image backgroundImg = null!;
    [Authored] public Image loadBackgroundImg = null!;

    [Authored] public TalkBackgroundAdjust backgroundView = null!;

    /// <summary>
    /// Parent of backgrounds that consist of several objects instead of one picture. The template of such a background has the name of the background.
    /// </summary>
    [Authored] public SceneObject scenery = null!;

    /// <summary>
    /// Parent of effects around and in front of the characters, such as mist. The template of such an effect has the name of the background with the ending
    /// "_air".
    /// </summary>
    [Authored] public SceneObject air = null!;

    [Authored] public SceneObject slidePicture = null!;
    [Authored] public Vector3 SlidePictureSize = new(760, 570, 0);

    /// <summary>Light that the backgrounds cast on the characters. The first entry is for all backgrounds that have no entry of their own.</summary>
    [Authored] public List<BackgroundLight> lights = [];

    /// <summary>Fades in the background of the current line. Does nothing if the background stays the same.</summary>
    public async Task UpdateBackground()
    {
        var name = m_nowParagraph!.background;
        if (name == "" || name == lastBackground) return;
        lastBackground = name;
        (lights.Find(light => light.AppliesTo(name)) ?? lights[0]).Apply();
        ground.FadeTo(name == Nothing ? 0 : 1, BackgroundSeconds);
        if (name == Nothing)
        {
            SetImageEmpty(backgroundImg);
            SetImageEmpty(loadBackgroundImg);
            ShowScenery(null, null);
            return;
        }
        await backgrounds.Run(LoadBackground(name), loaded =>
        {
            if (loaded.Picture.Exists())
            {
                // If the player taps quickly, the previous background is still fading in. Complete it first.
                Tweens.Complete(loadBackgroundImg);
                loadBackgroundImg.Sprite = loaded.Picture;
                BackgroundFadeIn(loadBackgroundImg, BackgroundSeconds);
            }
            ShowScenery(loaded.Template, loaded.Air);
        });
    }

    public void BackgroundFadeIn(Image i_image, float i_duration)
    {
        i_image.Color = Color.Clear;
        i_image.ColorTo(Color.White, i_duration).Then(() => (backgroundImg.Sprite, backgroundImg.Color) = (i_image.Sprite, Color.White));
    }

    public void SetImageEmpty(Image i_image)
    {
        Tweens.Stop(i_image);
        (i_image.Sprite, i_image.Color) = (null, Color.Clear);
    }

    public async Task UpdateSlideImage()
    {
        if (m_nowParagraph!.slidePicture is not { Length: > 0 } name) return;
        await slides.Run(AddressableTools.LoadAssetSpriteAsync(name, ReleaseMode.TalkPlot), picture =>
        {
            if (slidePicture.Get<Image>() is { } image) image.Sprite = picture;
            slidePicture.ActiveSelf = true;
            slidePicture.Transform.MoveYTo(SlideHeight + SlideHover, SlideHoverSeconds).With(Ease.InOutSine).Repeat(backAndForth: true);
        });
    }

    /// <summary>
    /// Loads the picture, the template and the effects of a background. Each of them is null if it does not exist.
    /// Backgrounds that differ only in the time of day can share their effects.
    /// </summary>
    static async Task<(Sprite? Picture, SceneObject? Template, SceneObject? Air)> LoadBackground(string name)
    {
        var picture = Assets.Has<Sprite>(name) ? await AddressableTools.LoadAssetSpriteAsync(name, ReleaseMode.TalkPlot) : null;
        return (picture, await LoadTemplate(name), await LoadTemplate(name + "_air") ?? await LoadTemplate(name[..Math.Max(name.LastIndexOf('_'), 0)] + "_air"));

        static async Task<SceneObject?> LoadTemplate(string name)
            => Assets.Has<SceneObject>(name + ".prefab") ? await AddressableTools.LoadAssetAsync<SceneObject>(name + ".prefab", ReleaseMode.TalkPlot) : null;
    }

    void ShowScenery(SceneObject? template, SceneObject? airTemplate)
    {
        Show(template, scenery);
        Show(airTemplate, air);

        void Show(SceneObject? template, SceneObject parent)
        {
            foreach (var child in parent.Transform.Children)
                child.Object.GetOrAdd<Group>().FadeTo(0, isTalking ? BackgroundSeconds : 0).Then(child.Object.Destroy);
            if (!template.Exists()) return;
            var group = template.Copy(parent).GetOrAdd<Group>();
            group.Alpha = 0;
            group.FadeTo(1, BackgroundSeconds);
        }
    }

    void ResetSlidePicture()
    {
        Tweens.Stop(slidePicture.Transform);
        slidePicture.Transform.LocalPosition = slidePicture.Transform.LocalPosition with { X = SlideStartX + SlidePictureSize.X / 2, Y = SlideHeight };
        slidePicture.ActiveSelf = false;
    }
}
