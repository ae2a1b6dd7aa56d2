using Kelto.BattleScene;

namespace Kelto;

/// <summary>Manages the ground and the terrain objects of a battle: their heights, their effects on units, and the objects that are summoned.</summary>
public sealed class HeightDifferenceSystem(Fight fight) : IGameSystem
{
    /// <summary>Duration of the animation in which a summoned object rises or sinks, in seconds. In the game logic, the change is immediate.</summary>
    const float MoveTime = 0.6f;

    SceneObject? root;

    public BattleCollider? groundBattleCollider { get; private set; }

    public List<BattleCollider> battleColliderList { get; } = [];

    public List<SummonedHDOData> summonedHDOList { get; } = [];

    /// <summary>Terrain objects that block movement paths.</summary>
    public List<BattleCollider> PredictivePathBattleHDO => battleColliderList.FindAll(IsObstacle);

    public List<BattleCollider> AllBattleHDO => battleColliderList;

    /// <summary>Returns whether a terrain object blocks movement paths. Flat objects don't.</summary>
    public static bool IsObstacle(BattleCollider piece) => piece.Layer != Layers.GetIndex("MovableObject0");

    /// <summary>Returns the height of the terrain at a position, including the objects there, in world units.</summary>
    /// <param name="min">Lowest possible result.</param>
    public float GetHeight(Vector3 position, float min = 0)
    {
        foreach (var piece in battleColliderList)
            if (IsObstacle(piece) && piece.Contain2DPoint(position)) min = MathF.Max(min, piece.GetHeight());
        return min;
    }

    /// <summary>Registers the terrain of an arena.</summary>
    /// <param name="ground">The object with the collider of the ground.</param>
    /// <param name="heights">Parent of all terrain objects, including those that are summoned later.</param>
    public void InitBattleColliders(SceneObject? ground, SceneObject? heights)
    {
        root = heights;
        groundBattleCollider = ground?.Get<BattleCollider>();
        battleColliderList.Clear();
        battleColliderList.AddRange(heights?.GetAllBelow<BattleCollider>() ?? []);
        battleColliderList.ForEach(InitBattleCollider);
    }

    public void InitBattleCollider(BattleCollider? battleCollider) => (battleCollider as IHeightDifferenceObject)?.Init();

    public void Release()
    {
        summonedHDOList.ForEach(static summoned => summoned.root.OrNull()?.Destroy());
        groundBattleCollider = null;
        battleColliderList.Clear();
        summonedHDOList.Clear();
    }

    public void AddBattleCollider(BattleCollider battleCollider)
    {
        if (battleColliderList.Contains(battleCollider)) return;
        battleColliderList.Add(battleCollider);
        InitBattleCollider(battleCollider);
    }

    public void RemoveBattleCollider(BattleCollider battleCollider) => battleColliderList.Remove(battleCollider);

    /// <summary>Applies the effects of the terrain. Called at the end of each turn.</summary>
    public void CheckEvent()
    {
        var characters = fight.Characters.GetAllCharacter();
        foreach (var piece in battleColliderList.OfType<IHeightDifferenceObject>().ToArray()) piece.CheckBattleEvent(characters);
    }

    public List<Utility> AllBattleEvent() => [.. EffectsOf(battleColliderList)];

    /// <summary>Returns the effects of the terrain on a unit at this position.</summary>
    public IEnumerable<Utility> EffectsAt(Vector3 position) => EffectsOf(battleColliderList.Where(piece => BattleEvent.IsOnObject(piece, position)));

    /// <summary>Returns the number of positive terrain effects at a position, minus the number of negative ones.</summary>
    public int GetEffectBalance(Vector3 position)
        => EffectsAt(position).Sum(static effect => effect.State switch { UtilityState.Positive => 1, UtilityState.Negative => -1, _ => 0 });

    public void CheckSummonedHDODuration()
    {
        foreach (var summoned in summonedHDOList.ToArray())
        {
            summoned.curDuration++;
            if (summoned.duration != 0 && summoned.curDuration >= summoned.duration) RemoveSummonedHDO(summoned);
        }
    }

    /// <summary>
    /// Adds a terrain object, which rises from the ground and lifts the units on it. Does nothing if another object or the summoner is in the way.
    /// </summary>
    public void SummonHDO(SceneObject hdoInstance, BattleCollider collider, Vector3 position, Quaternion rotation, int duration, string hdoName, Character? summoner)
    {
        var yaw = Angles.FromRotation(rotation).Y;
        if (battleColliderList.Exists(other => collider.IntersectCollider(position, yaw, other))) return;
        if (summoner is not null && collider.IntersectCollider(position, yaw, summoner.Cylinder)) return;

        var (height, placed) = (Tools.GetHDOHeight(collider.Layer), hdoInstance.Transform);
        hdoInstance.Name = hdoName;
        (placed.Position, placed.Rotation) = (position, rotation);
        placed.SetParent(root?.Transform);
        hdoInstance.ActiveSelf = true;
        AddBattleCollider(collider);
        summonedHDOList.Add(new SummonedHDOData { root = hdoInstance, collider = collider, duration = duration, summoner = summoner });

        foreach (var part in placed.Children)
        {
            part.Position -= Vector3.UnitY * height;
            Tools.MoveVertical(part, height, MoveTime);
        }
        foreach (var unit in fight.Characters.GetAllCharacter().FindAll(unit => unit.Position.Y < position.Y + height))
            if (collider.Contain2DPoint(unit.Position)) unit.MoveWithTerrain(Vector3.UnitY * height, MoveTime);
            else PushAside(unit, collider);
    }

    public void RemoveSummonedHDO(SummonedHDOData data)
    {
        RemoveBattleCollider(data.collider);
        summonedHDOList.Remove(data);
        var height = Tools.GetHDOHeight(data.collider.Layer);
        foreach (var part in data.root.Transform.Children) Tools.MoveVertical(part, -height, MoveTime, data.root.Destroy);
        foreach (var unit in fight.Characters.GetAllCharacter().FindAll(unit => unit.Position.Y >= height && data.collider.Contain2DPoint(unit.Position)))
            unit.MoveWithTerrain(-Vector3.UnitY * height, MoveTime);
    }

    /// <summary>Removes the summoned objects with this name. If <paramref name="summoner"/> is null, the objects of all units are removed.</summary>
    public void ClearSummonedHDO(string hdoName, Character? summoner)
    {
        foreach (var summoned in summonedHDOList.FindAll(summoned => summoned.root.Name == hdoName && (summoner is null || summoned.summoner == summoner)))
            RemoveSummonedHDO(summoned);
    }

    static IEnumerable<Utility> EffectsOf(IEnumerable<BattleCollider> pieces)
        => pieces.OfType<IHeightDifferenceObject>().Select(static piece => piece.Utility).OfType<Utility>();

    /// <summary>Pushes a unit aside if a rising object would overlap it. The unit stays where it is if there is no free space.</summary>
    void PushAside(Character unit, BattleCollider piece)
    {
        const float step = 0.05f;
        var (direction, position) = (Tools.GetDirectionHorizon(piece.Transform.Position, unit.Position), unit.Position);
        while (piece.IntersectCollider(new Circle(position, unit.ColliderRadius))) position += direction * step;
        if (position != unit.Position && Tools.OnFloor(position).Length() <= fight.Radius && Tools.PointIntersectAllCharacter(position, unit.ColliderRadius, unit, null)
            && !Tools.PointIntersectBattleCollider(position, unit.ColliderRadius, PredictivePathBattleHDO))
            unit.MoveWithTerrain(position - unit.Position, MoveTime);
    }
}
