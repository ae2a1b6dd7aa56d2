namespace Kelto;

/// <summary>One slide of the loading screen. It loads and releases its picture itself, because the scenes change while it is visible.</summary>
public sealed class LoadUI_Item : Component
{
    const float FadeSeconds = 0.25f;

    [Authored] public Text text = null!;
    [Authored] public Image image = null!;

    string comic = "";

    public void SetContent(string i_text, string i_comic)
    {
        text.Value = i_text;
        if (i_comic == comic) return;
        comic = i_comic;
        Show(null);
        Load(i_comic).Forget();
    }

    protected override void OnDestroyed() => Show(null);

    async Task Load(string key)
    {
        var sprite = await Engine.Assets.Load<Sprite>(key);
        if (key == comic && !IsDestroyed) Show(sprite);
        else Engine.Assets.Release(sprite);
    }

    void Show(Sprite? sprite)
    {
        Engine.Assets.Release(image.Sprite);
        image.Sprite = sprite;
        if (!sprite.Exists()) return;
        image.Color = Color.White with { A = 0 };
        image.FadeTo(1, FadeSeconds);
    }
}
