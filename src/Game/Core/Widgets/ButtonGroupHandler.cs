namespace Kelto;

/// <summary>
/// Makes tabs of the buttons below its object: one has the active look, all others the inactive one. It only shows what is chosen;
/// screens listen to the buttons themselves. A label is the child "Text", a sign in its color the child "Sign".
/// </summary>
public sealed class ButtonGroupHandler : Component
{
    const float FadeSeconds = 0.5f;

    public enum SpriteSwapType
    {
        /// <summary>The active sprite takes the place of the inactive one.</summary>
        Replace,

        /// <summary>It lies over what the button shows.</summary>
        Add,
    }

    readonly List<ButtonStruct> allChildButtons = [];

    [Authored] public SpriteSwapType spriteSwapType;
    [Authored] public ButtonInfo ActiveInfo = new();
    [Authored] public ButtonInfo InactiveInfo = new();

    /// <summary>-1 before there are any.</summary>
    public int lastActiveIndex { get; private set; } = -1;

    /// <summary>Takes up the buttons that are there now. At the start it happens by itself; whoever shows or hides some calls this after it.</summary>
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

    /// <summary>As if it were tapped, but at once, and without telling the listeners of the button.</summary>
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

    /// <summary>A tab.</summary>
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

        public void Show(bool isActive) => Mix(isActive, 1);

        public void Fade(bool isActive, float seconds)
        {
            imageTween?.Stop();
            imageTween = Tweens.Value(0, 1, seconds, share => Mix(isActive, share)).For(button);
        }

        /// <summary>
        /// Shows how far it has come from one look to the other. First the new picture fades in over the old one, then that fades out below it,
        /// so that nothing shines through.
        /// </summary>
        void Mix(bool isActive, float share)
        {
            var (from, to) = isActive ? (group.InactiveInfo, group.ActiveInfo) : (group.ActiveInfo, group.InactiveInfo);
            var come = MathF.Min(2 * share, 1);
            if (group.spriteSwapType == SpriteSwapType.Replace)
            {
                (image.Sprite, image.Alpha) = share < 1 ? (from.sprite, MathF.Min(2 - 2 * share, 1)) : (to.sprite, 1);
                (tempChildImage.Sprite, tempChildImage.Alpha) = (to.sprite, share < 1 ? come : 0);
            }
            else (tempChildImage.Sprite, tempChildImage.Alpha) = (group.ActiveInfo.sprite, isActive ? come : 1 - come);
            tempChildImage.Object.ActiveSelf = tempChildImage.Alpha > 0;

            if (text is null) return;
            if (to.font is not null) text.Font = to.font;
            text.Color = Color.Mix(from.textColor, to.textColor, come);
            sign?.Color = text.Color;
            if (isOutlined) text.Outline = Color.Mix(from.outlineColor, to.outlineColor, come);
        }

        /// <summary>Over the button's picture and below its text.</summary>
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
