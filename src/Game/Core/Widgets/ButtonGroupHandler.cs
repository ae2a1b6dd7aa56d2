namespace Kelto;

/// <summary>
/// Turns the child buttons of its object into tabs: the selected one has the active look, all others the inactive one. It changes only the look;
/// screens listen to the clicks of the buttons themselves. The look includes the child "Text" (the label) and the child "Sign" (an icon in the same color).
/// </summary>
public sealed class ButtonGroupHandler : Component
{
    const float FadeSeconds = 0.5f;

    public enum SpriteSwapType
    {
        /// <summary>The active sprite replaces the inactive one.</summary>
        Replace,

        /// <summary>The active sprite is displayed above the sprite of the button.</summary>
        Add,
    }

    readonly List<ButtonStruct> allChildButtons = [];

    [Authored] public SpriteSwapType spriteSwapType;
    [Authored] public ButtonInfo ActiveInfo = new();
    [Authored] public ButtonInfo InactiveInfo = new();

    /// <summary>Index of the selected tab; -1 before <see cref="RefreshUI"/> has run.</summary>
    public int lastActiveIndex { get; private set; } = -1;

    /// <summary>
    /// Reads the visible child buttons and selects one of them. It runs automatically at the start. Call it again after a button was shown or hidden.
    /// </summary>
    public void RefreshUI(int defaultIndex)
    {
        Release();
        foreach (var child in Transform.Children)
        {
            if (!child.Object.ActiveSelf || child.Object.Get<Button>() is not { } button) continue;
            var index = allChildButtons.Count;
            allChildButtons.Add(new ButtonStruct(this, button, () => Select(index, FadeSeconds)));
        }
        lastActiveIndex = defaultIndex;
        for (var i = 0; i < allChildButtons.Count; i++) allChildButtons[i].Show(i == defaultIndex);
    }

    /// <summary>Selects a tab without an animation. The click listeners of its button are not called.</summary>
    public void SetActiveButton(int setIndex) => Select(setIndex, 0);

    public void Release()
    {
        foreach (var entry in allChildButtons) entry.Release();
        allChildButtons.Clear();
    }

    protected override void OnStarted()
    {
        if (lastActiveIndex < 0) RefreshUI(0);
    }

    void Select(int index, float seconds)
    {
        if (index == lastActiveIndex || index < 0 || index >= allChildButtons.Count) return;
        if (lastActiveIndex >= 0 && lastActiveIndex < allChildButtons.Count) allChildButtons[lastActiveIndex].Fade(false, seconds);
        allChildButtons[index].Fade(true, seconds);
        lastActiveIndex = index;
    }

    sealed class ButtonStruct
    {
        readonly ButtonGroupHandler group;
        readonly Button button;
        readonly Action select;
        readonly Image image;
        readonly Image tempChildImage;
        readonly Text? text;
        readonly Image? sign;
        readonly bool isOutlined;
        Tween? imageTween;

        public ButtonStruct(ButtonGroupHandler group, Button button, Action select)
        {
            (this.group, this.button, this.select) = (group, button, select);
            image = button.Get<Image>()!;
            tempChildImage = button.Object.Child("TempChildImage")?.Get<Image>() ?? CreateTempImage(image);
            text = button.Object.Child("Text")?.Get<Text>();
            sign = button.Object.Child("Sign")?.Get<Image>();
            isOutlined = text is { Outline.A: > 0 };
            button.Clicked += select;
        }

        public void Release()
        {
            imageTween?.Stop();
            button.Clicked -= select;
        }

        public void Show(bool isActive) => ShowTransition(isActive, 1);

        public void Fade(bool isActive, float seconds)
        {
            imageTween?.Stop();
            imageTween = Tweens.Value(0, 1, seconds, progress => ShowTransition(isActive, progress)).For(button);
        }

        /// <summary>
        /// Displays one step of the change between the active and the inactive look. First the new sprite fades in above the old one, then the old one fades
        /// out. This way, nothing behind the button becomes visible.
        /// </summary>
        /// <param name="progress">Progress of the change, as a fraction (0 to 1).</param>
        void ShowTransition(bool isActive, float progress)
        {
            var (from, to) = isActive ? (group.InactiveInfo, group.ActiveInfo) : (group.ActiveInfo, group.InactiveInfo);
            var fadeIn = MathF.Min(2 * progress, 1);
            if (group.spriteSwapType == SpriteSwapType.Replace)
            {
                (image.Sprite, image.Alpha) = progress < 1 ? (from.sprite, MathF.Min(2 - 2 * progress, 1)) : (to.sprite, 1);
                (tempChildImage.Sprite, tempChildImage.Alpha) = (to.sprite, progress < 1 ? fadeIn : 0);
            }
            else (tempChildImage.Sprite, tempChildImage.Alpha) = (group.ActiveInfo.sprite, isActive ? fadeIn : 1 - fadeIn);
            tempChildImage.Object.ActiveSelf = tempChildImage.Alpha > 0;

            if (text is null) return;
            if (to.font is not null) text.Font = to.font;
            text.Color = Color.Mix(from.textColor, to.textColor, fadeIn);
            sign?.Color = text.Color;
            if (isOutlined) text.Outline = Color.Mix(from.outlineColor, to.outlineColor, fadeIn);
        }

        /// <summary>Creates a second image above the image of the button and below its text.</summary>
        static Image CreateTempImage(Image source)
        {
            var overlay = new SceneObject("TempChildImage", source.Object).Add<Image>();
            overlay.Rect.Fill();
            overlay.Transform.MoveToFirst();
            (overlay.Kind, overlay.KeepsProportions, overlay.Material, overlay.TakesHits) = (source.Kind, source.KeepsProportions, source.Material, false);
            return overlay;
        }
    }
}
