using Kelto.BattleScene;

namespace Kelto;

/// <summary>Knows the ground and all that one can stand on, lets the terrain act on those who do, and raises and lowers what is called up.</summary>
public sealed class HeightDifferenceSystem(Fight fight) : IGameSystem
{
    /// <summary>So long one sees something rise or sink. For the rules it has done so at once.</summary>
    const float MoveTime = 0.6f;

    SceneObject? root;

    public BattleCollider? groundBattleCollider { get; private set; }

    public List<BattleCollider> battleColliderList { get; } = [];

    public List<SummonedHDOData> summonedHDOList { get; } = [];

    /// <summary>What stands in the way of routes.</summary>
    public List<BattleCollider> PredictivePathBattleHDO => battleColliderList.FindAll(IsObstacle);

    public List<BattleCollider> AllBattleHDO => battleColliderList;

    /// <summary>Flat pieces stand in nobody's way.</summary>
    public static bool IsObstacle(BattleCollider piece) => piece.Layer != Layers.GetIndex("MovableObject0");

    /// <summary>How high the ground is somewhere, with what stands on it.</summary>
    public float GetHeight(Vector3 place, float least = 0)
    {
        foreach (var piece in battleColliderList)
            if (IsObstacle(piece) && piece.Contain2DPoint(place)) least = MathF.Max(least, piece.GetHeight());
        return least;
    }

    /// <summary>Takes over an arena that has been built.</summary>
    /// <param name="ground">What one walks on.</param>
    /// <param name="heights">What one can stand on is below it, and so will be what is called up.</param>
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

    /// <summary>Lets the terrain act. An action has just ended.</summary>
    public void CheckEvent()
    {
        var characters = fight.Characters.GetAllCharacter();
        foreach (var piece in battleColliderList.OfType<IHeightDifferenceObject>().ToArray()) piece.CheckBattleEvent(characters);
    }

    public List<Utility> AllBattleEvent() => [.. EffectsOf(battleColliderList)];

    /// <summary>What the terrain does to whoever stands there.</summary>
    public IEnumerable<Utility> EffectsAt(Vector3 place) => EffectsOf(battleColliderList.Where(piece => BattleEvent.Holds(piece, place)));

    /// <summary>Above 0 where that helps her, below where it harms.</summary>
    public int GetFavour(Vector3 place)
        => EffectsAt(place).Sum(static effect => effect.State switch { UtilityState.Positive => 1, UtilityState.Negative => -1, _ => 0 });

    public void CheckSummonedHDODuration()
    {
        foreach (var summoned in summonedHDOList.ToArray())
        {
            summoned.curDuration++;
            if (summoned.duration != 0 && summoned.curDuration >= summoned.duration) RemoveSummonedHDO(summoned);
        }
    }

    /// <summary>Lets a piece of terrain rise from the ground with all who stand there, unless another one or the summoner is in its way.</summary>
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
            if (collider.Contain2DPoint(unit.Position)) unit.Carry(Vector3.UnitY * height, MoveTime);
            else MakeRoom(unit, collider);
    }

    public void RemoveSummonedHDO(SummonedHDOData data)
    {
        RemoveBattleCollider(data.collider);
        summonedHDOList.Remove(data);
        var height = Tools.GetHDOHeight(data.collider.Layer);
        foreach (var part in data.root.Transform.Children) Tools.MoveVertical(part, -height, MoveTime, data.root.Destroy);
        foreach (var unit in fight.Characters.GetAllCharacter().FindAll(unit => unit.Position.Y >= height && data.collider.Contain2DPoint(unit.Position)))
            unit.Carry(-Vector3.UnitY * height, MoveTime);
    }

    /// <summary>Removes what was called up under a name, by one fighter or by anybody.</summary>
    public void ClearSummonedHDO(string hdoName, Character? summoner)
    {
        foreach (var summoned in summonedHDOList.FindAll(summoned => summoned.root.Name == hdoName && (summoner is null || summoned.summoner == summoner)))
            RemoveSummonedHDO(summoned);
    }

    static IEnumerable<Utility> EffectsOf(IEnumerable<BattleCollider> pieces)
        => pieces.OfType<IHeightDifferenceObject>().Select(static piece => piece.Utility).OfType<Utility>();

    /// <summary>Whoever stands right beside something that rises is pushed aside, unless there is no room for her.</summary>
    void MakeRoom(Character unit, BattleCollider piece)
    {
        const float step = 0.05f;
        var (way, place) = (Tools.GetDirectionHorizon(piece.Transform.Position, unit.Position), unit.Position);
        while (piece.IntersectCollider(new Circle(place, unit.ColliderRadius))) place += way * step;
        if (place != unit.Position && Tools.OnFloor(place).Length() <= fight.Radius && Tools.PointIntersectAllCharacter(place, unit.ColliderRadius, unit, null)
            && !Tools.PointIntersectBattleCollider(place, unit.ColliderRadius, PredictivePathBattleHDO))
            unit.Carry(place - unit.Position, MoveTime);
    }
}
