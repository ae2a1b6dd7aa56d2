namespace Kelto.BattleScene;

/// <summary>Shows a team side by side, far from the battlefield.</summary>
public sealed class ResultStage : Component
{
    /// <summary>Pixels for each unit of the interface.</summary>
    const int Fineness = 2;

    /// <summary>Units of the interface for each unit of the stage.</summary>
    const float Scale = 142;

    /// <summary>How far friends turn to each other, in degrees.</summary>
    const float Inward = 12;

    const float EffectSeconds = 1;

    [Authored] public RawImage picture = null!;

    /// <param name="apart">How far it is from one to the next, in units of the interface.</param>
    public async Task Show(List<Character> team, float apart)
    {
        var models = await Task.WhenAll(team.Select(static unit => Make(unit.Asset)));
        if (IsDestroyed || Scenes.FindObject("ResultStage") is not { } stage) return;
        var lens = stage.GetBelow<Camera>()!;
        foreach (var (place, model) in models.Index())
        {
            if (model is null) continue;
            var toFriend = (VictoryBehavior.GetPartner(place, models.Length) ?? place) - place;
            model.CharacterGameObject.SetLayer(Layers.GetIndex("Sabrel"));
            var spot = stage.Child($"Place{place + 1}")!.Transform;
            spot.LocalPosition = new Vector3((place - (team.Count - 1) / 2f) * apart / Scale, 0, 0);
            model.Transform.SetParent(spot, keepWorld: false);
            (model.Transform.LocalPosition, model.Transform.LocalAngles) = (Vector3.Zero, new Vector3(0, 180 - toFriend * Inward, 0));
            model.Animator!.Play("Cheering", place * 0.37f % 1);
        }
        foreach (var (place, model) in models.Index()) model?.CharacterGameObject.Add<VictoryBehavior>().Begin(models, place, lens);
        picture.Picture = lens.Target = new RenderTexture("Team", Fineness * (int)picture.Rect.Width, Fineness * (int)picture.Rect.Height);
        lens.Enabled = picture.Object.ActiveSelf = true;
    }

    /// <summary>Somebody has reached a new level.</summary>
    public void Celebrate(int place)
    {
        if (Scenes.FindObject($"ResultStage/Place{place + 1}") is not { } spot) return;
        if (ObjectPooling.CreateParticle(ConfigTools.GameConfig!.UIConfig.CharacterLevelUpEffect) is not { } effect) return;
        effect.SetLayer(Layers.GetIndex("Sabrel"));
        effect.Transform.SetParent(spot.Transform, keepWorld: false);
        effect.Transform.LocalPosition = Vector3.Zero;
        Tools.SetParticleLiftTime(effect, EffectSeconds);
    }

    protected override void OnDestroyed() => (picture.OrNull()?.Picture as RenderTexture)?.Destroy();

    static async Task<CharacterModel?> Make(AssetMenu.CharacterCompleteAssetMenu? asset)
    {
        await Task.Yield();
        var model = new CharacterFactory().CreateCharacterModel(asset, "Member", isAnimatorOn: true);
        model?.SetBattleAnimator(asset!);
        foreach (var faces in model?.Animator?.GetBehaviours<FaceKeyBehaviour>() ?? []) faces.InitKeyActions(model!);
        return model;
    }
}
