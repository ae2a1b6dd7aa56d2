namespace Kelto.BattleScene;

/// <summary>Icon of a status effect, with the number of turns that remain.</summary>
public sealed class BattleBuffIconUI(SceneObject gameObject) : BaseBattleUIStruct(gameObject)
{
    readonly Image buffIcon = gameObject.Get<Image>()!;
    readonly Text remain = gameObject.Child("duration")!.Get<Text>()!;
    readonly LatestLoad picture = new();
    string key = "";

    /// <summary>Shows the icon and the remaining time of a status effect.</summary>
    /// <param name="icon">Name of the sprite.</param>
    /// <param name="text">Number of remaining turns; empty if the status effect never ends.</param>
    public void SetUpUI(string icon, string text)
    {
        remain.Value = text;
        if (key == icon) return;
        key = icon;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(icon), sprite => buffIcon.Sprite = sprite).Forget();
    }

    public void Show(float fadeTime) => SetVisibility(true, fadeTime);

    public void Hide(float fadeTime) => SetVisibility(false, fadeTime);

    public void SetAlpha(float alpha) => buffIcon.Color = remain.Color = Color.White with { A = alpha };

    public override void Release() => gameObject!.Destroy();

    void SetVisibility(bool isVisible, float seconds)
    {
        Tweens.Stop(buffIcon);
        Tweens.Stop(remain);
        var alpha = isVisible ? 1 : 0;
        if (seconds > 0)
        {
            buffIcon.FadeTo(alpha, seconds).Then(() => SetActive(isVisible));
            remain.FadeTo(alpha, seconds);
            return;
        }
        (buffIcon.Alpha, remain.Alpha) = (alpha, alpha);
        SetActive(isVisible);
    }
}
