namespace Kelto.BattleScene;

/// <summary>Outlines whoever can be chosen, who would step in, and the shade of whoever is about to land. Who is hidden is seen through what hides her.</summary>
public sealed class BattleOutline : ShapeOutline
{
    [Authored] public Color colorFriend = Color.FromBytes(160, 255, 35), colorEnemy = Color.FromBytes(200, 40, 40);
    [Authored] public Color colorInterceptor, colorLanding, colorNoLanding;
    [Authored] public float minBrightness = 0.4f, blinkSeconds = 0.5f;

    /// <summary>How much is seen through what hides it.</summary>
    [Authored] public float shadePower;

    readonly List<(SceneObject targetObj, BattleOutLineType type)> targetObjs = [];
    Color outlineColor = Color.Black;
    Material? hidden, interceptor, shade;

    protected override float Solidity => shadePower;

    public override void Follow(Camera camera)
    {
        base.Follow(camera);
        (hidden, interceptor, shade) = (outlineMaterial.Copy(), outlineMaterial.Copy(), outlineMaterial.Copy());
        hidden.Set("_Solidity", 0.4f);
        interceptor.Set("_Color", new Color(0, 1, 0));
        shade.Set("_Color", new Color(0, 0, 1));
        shade.Set("_Solidity", 0.2f);
        Line!.Set("_Interceptor", colorInterceptor);
        SetLanding(true);
    }

    /// <param name="obj">Somebody's model.</param>
    public void AddTarget(SceneObject? obj, BattleOutLineType battleOutLineType)
    {
        if (obj is not null) targetObjs.Add((obj, battleOutLineType));
    }

    public void RemoveAllTarget() => targetObjs.Clear();

    public void RemoveTargetByType(BattleOutLineType t) => targetObjs.RemoveAll(target => target.type == t);

    public bool hasTargetObj() => targetObjs.Count > 0;

    /// <summary>All who can be aimed at have the same colour, the last one that was asked for.</summary>
    public void ChangeColor(Color color) => outlineColor = color;

    public void ChangeColorByFaction(Character character) => ChangeColor(character.Faction == Faction.Monster ? colorEnemy : colorFriend);

    public void ChangeColorByFaction(FactionLimitation faction) => ChangeColor(faction == FactionLimitation.Enemy ? colorEnemy : colorFriend);

    /// <summary>Shows whether whoever is about to land can do so there.</summary>
    public void SetLanding(bool isFree) => Line?.Set("_Shade", isFree ? colorLanding : colorNoLanding);

    /// <summary>Of several reasons for one object, the last one in their list counts.</summary>
    protected override List<(ModelRenderer Shape, Material Worn)> FindShapes() => [.. from target in targetObjs
        where target.targetObj.ActiveInHierarchy
        group target.type by target.targetObj into unit
        let worn = unit.Max() switch { BattleOutLineType.Intercept => interceptor!, BattleOutLineType.ClickFallArea => shade!, _ => IsHidden(unit.Key) ? hidden! : outlineMaterial }
        from shape in unit.Key.Child("Root")?.GetAllBelow<ModelRenderer>() ?? []
        select (shape, worn)];

    static bool IsHidden(SceneObject model)
        => model.Get<CharacterOnClick>()?.character is { } unit && Core.GetSystem<BattleCameraSystem>()?.IsHidden(unit) == true;

    protected override Color FindColor() => outlineColor with { A = float.Lerp(minBrightness, 1, MathF.Abs(Clock.Time / blinkSeconds % 2 - 1)) };

    protected override void OnUpdate() => targetObjs.RemoveAll(static target => target.targetObj == null);
}
