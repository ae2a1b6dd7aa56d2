namespace Kelto.BattleScene;

/// <summary>
/// Draws coloured outlines around units. Possible targets have thin outlines. The current unit and the selected target glow. Units that may intercept the
/// attack have their own colour, and so has the preview of a unit at its landing position. Units behind obstacles are visible through them.
/// </summary>
public sealed class BattleOutline : OutlineRenderer
{
    /// <summary>Opacity of a unit that is visible through an obstacle, as a fraction (0 to 1).</summary>
    const float HiddenOpacity = 0.4f;

    /// <summary>
    /// While the player selects a landing position, a preview shows the unit there. This is the opacity of the colour that fills the preview, as a fraction (0
    /// to 1).
    /// </summary>
    const float LandingPreviewOpacity = 0.2f;

    [Authored] public Color colorFriend = Color.FromBytes(160, 255, 35), colorEnemy = Color.FromBytes(200, 40, 40);
    [Authored] public Color colorTurn, colorInterceptor, colorLanding, colorNoLanding;
    [Authored] public float minBrightness = 0.4f, blinkSeconds = 0.5f;

    /// <summary>Units behind obstacles are visible through them. This factor (0 to 1) reduces their opacity.</summary>
    [Authored] public float shadePower;

    readonly List<(SceneObject targetObj, BattleOutLineType type)> targetObjs = [];

    /// <summary>Materials that draw the outlines, one for each outlined model.</summary>
    readonly List<Material> outlineMaterials = [];

    /// <summary>Material for units that have no outline and hide those of others; null until it is needed.</summary>
    Material? coverMaterial;
    Color outlineColor = Color.Black;

    protected override float FillOpacity => shadePower;

    public override void Follow(Camera camera)
    {
        base.Follow(camera);
        Line!.Set("_Turn", colorTurn);
        Line.Set("_Interceptor", colorInterceptor);
        Line.Set("_Glow", 1);
        SetLanding(true);
    }

    /// <summary>Draws an outline around a unit until it is removed.</summary>
    /// <param name="obj">Model of the unit. Does nothing if it is null.</param>
    /// <param name="battleOutLineType">Reason for the outline, which decides its colour.</param>
    public void AddTarget(SceneObject? obj, BattleOutLineType battleOutLineType)
    {
        if (obj is not null) targetObjs.Add((obj, battleOutLineType));
    }

    public void RemoveAllTarget() => targetObjs.Clear();

    public void RemoveTargetByType(BattleOutLineType t) => targetObjs.RemoveAll(target => target.type == t);

    public bool hasTargetObj() => targetObjs.Count > 0;

    /// <summary>Sets the outline colour of all units that the player can select as a target.</summary>
    public void ChangeColor(Color color) => outlineColor = color;

    public void ChangeColorByFaction(Character character) => ChangeColor(character.Faction == Faction.Monster ? colorEnemy : colorFriend);

    public void ChangeColorByFaction(FactionLimitation faction) => ChangeColor(faction == FactionLimitation.Enemy ? colorEnemy : colorFriend);

    /// <summary>Sets the colour of the preview that shows the unit at its landing position.</summary>
    /// <param name="isFree">True if the unit can land there.</param>
    public void SetLanding(bool isFree) => Line?.Set("_Shade", isFree ? colorLanding : colorNoLanding);

    /// <summary>
    /// Returns all models that get an outline. If there are several reasons for the outline of a model, the last one in <see cref="BattleOutLineType"/> selects
    /// the colour. Also returns the other units in front of the selected target, because its outline must not cover them.
    /// </summary>
    protected override List<(ModelRenderer Shape, Material Worn)> GetRenderers()
    {
        var cameraPosition = outlineCamera.Transform.Position;
        var models = targetObjs.Where(static target => target.targetObj.ActiveInHierarchy).GroupBy(static target => target.targetObj, static target => target.type)
            .OrderByDescending(model => GetDistance(model.Key)).ToList();
        while (outlineMaterials.Count < models.Count) outlineMaterials.Add(outlineMaterial.Copy());
        var chosen = models.FindIndex(static model => IsChosen(model.Key, model.Max()));
        var parts = models.SelectMany((model, i) => GetModelParts(model.Key, model.Max(), (i + 1f) / models.Count, chosen >= 0 && i > chosen, outlineMaterials[i]));
        if (chosen < 0) return [.. parts];
        coverMaterial ??= CreateCoverMaterial();
        var others = BattleManager.GetInstance()!.Fight.Characters.StandingList.Select(static unit => unit.Appearance.SceneObject).OfType<SceneObject>()
            .Where(other => !models.Exists(model => model.Key == other) && GetDistance(other) < GetDistance(models[chosen].Key));
        return [.. parts, .. others.SelectMany(GetShapes).Select(shape => (shape, coverMaterial))];

        float GetDistance(SceneObject model) => Vector3.DistanceSquared(cameraPosition, model.Transform.Position);
    }

    Material CreateCoverMaterial()
    {
        var material = outlineMaterial.Copy();
        material.Set("_Color", Color.Black);
        material.Set("_Solidity", 1);
        return material;
    }

    /// <summary>Returns the parts of a model, with the material that draws their outline.</summary>
    /// <param name="nearness">
    /// 1 for the model that is nearest to the camera, and less for each model behind it. If two units overlap on the screen, this difference makes an outline
    /// appear between them.
    /// </param>
    /// <param name="isInFront">True if the model is nearer to the camera than the selected target, whose outline must not cover it.</param>
    static IEnumerable<(ModelRenderer Shape, Material Worn)> GetModelParts(SceneObject model, BattleOutLineType reason, float nearness, bool isInFront, Material material)
    {
        var unit = model.Get<CharacterOnClick>()?.character;
        material.Set("_Color", reason switch
        {
            BattleOutLineType.Intercept => new Color(0, 1, 0),
            BattleOutLineType.ClickFallArea => new Color(0, 0, 1),
            BattleOutLineType.Turn => new Color(0, 0, isInFront ? 0.6f : 0.5f),
            _ => new Color(IsChosen(model, reason) ? 1 : isInFront ? float.Lerp(0.5f, 0.7f, nearness) : float.Lerp(0.2f, 0.45f, nearness), 0, 0),
        });
        material.Set("_Solidity", reason == BattleOutLineType.ClickFallArea ? LandingPreviewOpacity : reason != BattleOutLineType.Intercept && IsHidden(unit) ? HiddenOpacity : 0);
        return GetShapes(model).Select(shape => (shape, material));
    }

    static IEnumerable<ModelRenderer> GetShapes(SceneObject model) => model.Child("Root")?.GetAllBelow<ModelRenderer>() ?? [];

    static bool IsChosen(SceneObject model, BattleOutLineType reason)
        => reason == BattleOutLineType.Ult || model.Get<CharacterOnClick>()?.character is { Appearance.IsAimedAt: true };

    static bool IsHidden(Character? unit) => unit is not null && Core.GetSystem<BattleCameraSystem>()?.IsHidden(unit) == true;

    protected override Color GetColor() => outlineColor with { A = float.Lerp(minBrightness, 1, MathF.Abs(Clock.Time / blinkSeconds % 2 - 1)) };

    protected override void OnUpdate() => targetObjs.RemoveAll(static target => !target.targetObj.Exists());
}
