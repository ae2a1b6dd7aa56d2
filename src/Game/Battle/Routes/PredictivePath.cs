using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>The ways that somebody would take to her targets and back, worked out before she moves.</summary>
[Unbuilt]
public class PredictivePath(Character character)
{
    /// <summary>For each target a way, each a row of lines, each a row of points.</summary>
    public List<List<List<Vector3>>> forwardRealPoint_Enemies { get; } = [];

    /// <inheritdoc cref="forwardRealPoint_Enemies"/>
    public List<List<List<Vector3>>> backwardRealPoint_Enemies { get; } = [];

    public RouteState_Forward ForwardState { get; set; }

    public RouteState_Backward BackwardState { get; set; }

    /// <summary>How far her weapon reaches.</summary>
    public float weaponLength { get; protected set; } = 1;

    /// <summary>The way of her weapon's kind. Null for those who strike from where they stand.</summary>
    public static PredictivePath? Of(Character character, CharacterRouteAssetMenu? route) => new(character);

    /// <summary>Works out the way to the last chosen target.</summary>
    public virtual void WeaponForwardPredictive()
    {
        if (character.Fight.clickTargets.Count <= 1) forwardRealPoint_Enemies.Clear();
        if (character.Fight.LastClickTarget is { } target) forwardRealPoint_Enemies.Add([[character.Position, target.Position]]);
    }

    /// <summary>Works out the way from the last target to where she lands.</summary>
    public virtual void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        backwardRealPoint_Enemies.Clear();
        backwardRealPoint_Enemies.Add([[GetForwardLastPoint(), FallPosition]]);
    }

    /// <summary>From where she strikes.</summary>
    public Vector3 GetForwardLastPoint() => forwardRealPoint_Enemies is [.., [.., [.., var last]]] ? last : character.Position;
}
