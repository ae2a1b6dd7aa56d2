namespace Kelto.MainScene;

/// <summary>A story in a list, with a picture of its first background or of the companions who take part. A locked story is dark.</summary>
public sealed class IllustrationInfoPlotUI : Component
{
    [Authored] public Button mainButton = null!;

    /// <summary>Title and description. Each exists twice: for an unlocked and for a locked story.</summary>
    [Authored] public Text[] titleText = null!, introduction = null!;
    [Authored] public SceneObject open = null!, locked = null!;
    [Authored] public SceneObject playGO = null!, completedMarkGO = null!, stageMarkGO = null!;
    [Authored] public Image? backgroundImage, characterImage;

    /// <summary>Pictures of the companions who share the story.</summary>
    [Authored(Optional = true)] public Image[] relatedSBImages = [];

    readonly LatestLoad pictures = new(), faces = new();

    public void SetupUI(PlotPreset plot, PlotState state, Action action)
    {
        Object.Name = plot.plotName;
        var isLocked = state == PlotState.Locked;
        foreach (var text in titleText) text.Value = plot.plotName;
        foreach (var text in introduction) text.Value = plot.plotIntroduction;
        (open.ActiveSelf, locked.ActiveSelf) = (!isLocked, isLocked);
        playGO.ActiveSelf = state is PlotState.Open or PlotState.Finished;
        completedMarkGO.ActiveSelf = state == PlotState.Finished;
        stageMarkGO.ActiveSelf = state == PlotState.WaitsForStage;
        mainButton.Clicked = action;
        if (backgroundImage.Exists() && !isLocked)
            pictures.Run(Tools.WhenAll(LoadFirstBackground(plot), Load(plot.plotIcon)), found => (backgroundImage.Sprite, characterImage!.Sprite) = found).Forget();
        if (relatedSBImages.Length > 0)
            faces.Run(Task.WhenAll(plot.plotSB.Select(static unit => SabrelPreset.Instance.GetBattleSImageSprite(unit))), ShowFaces).Forget();
    }

    void ShowFaces(Sprite?[] sprites)
    {
        foreach (var (index, image) in relatedSBImages.Index())
        {
            image.Object.Parent!.ActiveSelf = index < sprites.Length;
            image.Sprite = sprites.ElementAtOrDefault(index);
        }
    }

    /// <summary>Loads the first background of the story; null if the story has none.</summary>
    public static async Task<Sprite?> LoadFirstBackground(PlotPreset plot)
    {
        var talk = await PlotTools.GetPlotAssetMenu(plot.plotChild[0]);
        return await Load(talk?.plotParagraphs.Find(static line => line.background != "")?.background);
    }

    static Task<Sprite?> Load(string? key) => AddressableTools.LoadAssetSpriteAsync(key);
}
