namespace Kelto.BattleScene;

public sealed partial class BattleSystem
{
    /// <summary>
    /// Returns the units in the range of a skill that is aimed at <see cref="currentUtilitySelected"/>. The user of the skill is never included.
    /// </summary>
    public List<Character> FindTargetsFromRange(Character self, UtilityRange rangeType, float[] rangeData)
    {
        var selected = currentUtilitySelected!;
        var found = rangeType switch
        {
            UtilityRange.Single => [selected],
            UtilityRange.All => fight.Characters.GetAllCharacter(),
            UtilityRange.Penetrate => FindUnitsOnPath(self, selected, rangeData[0]),
            _ when rangeData.Length >= 3 => FindInShape(MakeShape(rangeType, selected.Position, FindDirection(self, selected), rangeData)),
            _ => [],
        };
        found.Remove(self);
        return found;
    }

    /// <summary>Selects the units that the skill affects, for example only the enemies in its range.</summary>
    public void SetAttackUnderers(Character self, TargetType target) => AttackUnderers = FilterTargets(self, target, rangeCharacters);

    /// <summary>Finds the units that an attack on the last selected target would hit. The result is shown while the player still selects targets.</summary>
    public void FindTargetsOnly()
    {
        if (fight.nowActionCharacter is not { NormalAttack: { } skill } actor) return;
        var earlier = Math.Max(0, fight.clickTargets.Count - 1);
        if (PreviewAttackUnderers.Count > earlier) PreviewAttackUnderers.RemoveRange(earlier, PreviewAttackUnderers.Count - earlier);
        PreviewAttackUnderers.Add(Preview(actor, skill));
    }

    /// <summary>Returns the units that the current unit's ultimate would hit.</summary>
    public List<Character> FindUltimateTargets() => fight.nowActionCharacter is { UltimateSkill: { } skill } actor ? Preview(actor, skill) : [];

    List<Character> Preview(Character actor, ActiveSkill skill)
    {
        SetUtilityTarget(actor, fight.LastClickTarget);
        return FilterTargets(actor, skill.AttackTarget, FindTargetsFromRange(actor, skill.Range, skill.RangeData));
    }

    List<Character> FilterTargets(Character self, TargetType target, List<Character> range) => target switch
    {
        TargetType.Self => [self],
        TargetType.Selected => [currentUtilitySelected!],
        TargetType.AllAlly => range.FindAll(unit => unit.Faction == self.Faction),
        TargetType.AllFriend => range.FindAll(unit => unit.Faction == self.Faction && unit != self),
        TargetType.AllEnemy => range.FindAll(unit => unit.Faction != self.Faction),
        TargetType.All => range,
        _ => [],
    };

    /// <summary>
    /// Creates the area that a skill hits. Returns null if this skill has no area, or if <paramref name="data"/> has less than three numbers.
    /// </summary>
    /// <param name="data">
    /// The first number rotates the area, in degrees. The others depend on its shape. Circle: distance of its center, radius. Sector: opening angle in degrees,
    /// radius. Rectangle: width, length. All lengths are in world units.
    /// </param>
    internal static IShape? MakeShape(UtilityRange rangeType, Vector3 position, Vector3 direction, float[] data)
    {
        if (data.Length < 3) return null;
        direction = Vector3.Transform((direction with { Y = 0 }).Normalized(), Angles.AroundAxis(Vector3.UnitY, data[0]));
        return rangeType switch
        {
            UtilityRange.Circle => new Circle(position + direction * data[1], data[2]),
            UtilityRange.Sector => new Sector(position, data[2], data[1], direction, isForwardSector: true),
            UtilityRange.Rectangle => new Rectangle(position, direction, data[2], data[1]),
            _ => null,
        };
    }

    internal List<Character> FindInShape(IShape? shape) => fight.Characters.GetAllCharacter().FindAll(unit => shape switch
    {
        Circle circle => circle.Intersect(unit.Position, unit.ColliderRadius),
        Rectangle rectangle => rectangle.Intersect(unit.Position, unit.ColliderRadius),
        _ => false,
    });

    /// <summary>
    /// Returns the direction from the target to the position from which the attacker strikes. If a unit targets itself, returns the direction in which it
    /// looks.
    /// </summary>
    static Vector3 FindDirection(Character self, Character selected)
    {
        if (self == selected) return self.Forward;
        var origin = self.IsUseUlt ? self.Position : self.Fight.nowActionCharacter?.characterRoute?.GetForwardLastPoint() ?? self.Position;
        return origin - selected.Position;
    }

    /// <summary>Returns the target and all units behind it on the attacker's path to the landing position.</summary>
    /// <param name="width">Width of the path, in world units.</param>
    List<Character> FindUnitsOnPath(Character self, Character selected, float width)
    {
        var start = (self.characterRoute?.backwardRealPoint_Enemies is [[[var first, ..], ..], ..] ? first : self.Position) with { Y = 0 };
        var end = self.FallPosition with { Y = 0 };
        if (Vector2.Dot(Tools.OnFloor(selected.Position - self.Position), Tools.OnFloor(self.FallPosition - selected.Position)) < 0 || start == end)
            return [selected];

        var near = Tools.GetPointProjectToLine(selected.Position with { Y = 0 }, start, end);
        var found = FindInShape(new Rectangle(near, (end - start).Normalized(), Vector3.Distance(near, end), width));
        if (!found.Contains(selected)) found.Add(selected);
        return found;
    }
}
