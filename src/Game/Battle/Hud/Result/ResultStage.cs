namespace Kelto.BattleScene;

/// <summary>Lets the winners stand side by side for their picture, far from the battlefield.</summary>
public sealed class ResultStage : Component
{
    /// <summary>Pixels for each unit of the interface.</summary>
    const int Fineness = 2;

    [Authored] public RawImage picture = null!;

    public async Task Show(List<Character> team)
    {
        var models = await Task.WhenAll(team.Select(static unit => Make(unit.Asset)));
        if (IsDestroyed || Scenes.FindObject("ResultStage") is not { } stage) return;
        var lens = stage.GetBelow<Camera>()!;
        foreach (var (place, model) in models.Index())
        {
            if (model is null) continue;
            model.CharacterGameObject.SetLayer(Layers.Number("Sabrel"), withDescendants: true);
            model.Transform.SetParent(stage.Child($"Place{place + 1}")!.Transform, keepWorld: false);
            (model.Transform.LocalPosition, model.Transform.LocalAngles) = (Vector3.Zero, new Vector3(0, 180, 0));
            model.Animator!.Play("Victory");
        }
        picture.Picture = lens.Target = new RenderTexture("Winners", Fineness * (int)picture.Rect.Width, Fineness * (int)picture.Rect.Height);
        lens.Enabled = picture.Object.ActiveSelf = true;
    }

    protected override void OnDestroyed() => (picture.OrNull()?.Picture as RenderTexture)?.Destroy();

    static async Task<CharacterModel?> Make(AssetMenu.CharacterCompleteAssetMenu? asset)
    {
        await Task.Yield();
        var model = new CharacterFactory().CreateCharacterModel(asset, "Winner", isAnimatorOn: true);
        model?.SetBattleAnimator(asset!);
        return model;
    }
}
