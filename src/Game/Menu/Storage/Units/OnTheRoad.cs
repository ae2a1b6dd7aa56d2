namespace Kelto.MainScene;

/// <summary>Tells a player who has few companions yet who else there is to meet, and where.</summary>
public sealed class OnTheRoad : Component
{
    [Authored] public Text title = null!;
    [Authored] public Button workshop = null!;

    /// <summary>Somebody whom she has not met, as a shadow.</summary>
    [Authored] public Image stranger = null!;

    readonly Latest pictures = new();
    Rows<Image>? strangers;

    protected override void OnCreated() => workshop.Clicked = static () => ButtonFunctionTools.OpenWorkshopUI();

    /// <param name="met">The rows of those whom the player has.</param>
    public void Show(IEnumerable<int> met)
    {
        var others = SabrelPreset.Instance.Datas.ExceptBy(met, static row => row.ID).ToList();
        title.Value = $"還有 {others.Count} 位旅伴在路上";
        pictures.Take(Task.WhenAll(others.Select(static row => AddressableTools.LoadAssetSpriteAsync(row.battle_BImage, ReleaseMode.Default))), found =>
        {
            (strangers ??= new Rows<Image>(stranger)).Clear();
            foreach (var picture in found) strangers.Add().Sprite = picture;
        }).Forget();
    }
}
