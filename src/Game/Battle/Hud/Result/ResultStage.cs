namespace Kelto.BattleScene;

/// <summary>
/// Renders the models of the team side by side for the result page. The models are far away from the battlefield, so that the battle's camera does not show
/// them.
/// </summary>
public sealed class ResultStage : Component
{
    /// <summary>Resolution of the rendered image, in pixels per canvas unit.</summary>
    const int PixelsPerUnit = 2;

    /// <summary>Size of the models on the result page: one world unit is this many canvas units long.</summary>
    const float Scale = 142;

    /// <summary>The units stand in pairs. This is the angle by which both units of a pair turn toward each other, in degrees.</summary>
    const float PairAngle = 12;

    const float EffectSeconds = 1;

    [Authored] public RawImage picture = null!;

    /// <summary>Creates the models and shows them on the result page.</summary>
    /// <param name="apart">Distance between two units, in canvas units.</param>
    public async Task Show(List<Character> team, float apart)
    {
        var models = await Task.WhenAll(team.Select(static unit => LoadModel(unit.Asset)));
        if (IsDestroyed || Scenes.FindObject("ResultStage") is not { } stage) return;
        var lens = stage.GetBelow<Camera>()!;
        foreach (var (position, model) in models.Index())
        {
            if (model is null) continue;
            var toPartner = (VictoryBehavior.GetPartner(position, models.Length) ?? position) - position;
            model.CharacterGameObject.SetLayer(Layers.GetIndex("Sabrel"));
            var marker = stage.Child($"Place{position + 1}")!.Transform;
            marker.LocalPosition = new Vector3((position - (team.Count - 1) / 2f) * apart / Scale, 0, 0);
            model.Transform.SetParent(marker, keepWorld: false);
            (model.Transform.LocalPosition, model.Transform.LocalAngles) = (Vector3.Zero, new Vector3(0, 180 - toPartner * PairAngle, 0));
            model.Animator!.Play("Cheering", position * 0.37f % 1);
        }
        foreach (var (position, model) in models.Index()) model?.CharacterGameObject.Add<VictoryBehavior>().Begin(models, position, lens);
        picture.Picture = lens.Target = new RenderTexture("Team", PixelsPerUnit * (int)picture.Rect.Width, PixelsPerUnit * (int)picture.Rect.Height);
        lens.Enabled = picture.Object.ActiveSelf = true;
    }

    /// <summary>Plays the level-up effect on a unit.</summary>
    /// <param name="position">Index of the unit in the team, counted from 0.</param>
    public void PlayLevelUp(int position)
    {
        if (Scenes.FindObject($"ResultStage/Place{position + 1}") is not { } spot) return;
        if (ObjectPooling.CreateParticle(ConfigTools.GameConfig!.UIConfig.CharacterLevelUpEffect) is not { } effect) return;
        effect.SetLayer(Layers.GetIndex("Sabrel"));
        effect.Transform.SetParent(spot.Transform, keepWorld: false);
        effect.Transform.LocalPosition = Vector3.Zero;
        Tools.SetParticleLiftTime(effect, EffectSeconds);
    }

    protected override void OnDestroyed() => (picture.OrNull()?.Picture as RenderTexture)?.Destroy();

    static async Task<CharacterModel?> LoadModel(AssetMenu.CharacterCompleteAssetMenu? asset)
    {
        await Task.Yield();
        var model = new CharacterFactory().CreateCharacterModel(asset, "Member", isAnimatorOn: true);
        model?.SetBattleAnimator(asset!);
        foreach (var faces in model?.Animator?.GetBehaviours<FaceKeyBehaviour>() ?? []) faces.InitKeyActions(model!);
        return model;
    }
}
