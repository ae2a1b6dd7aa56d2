namespace Kelto.BattleScene;

/// <summary>Area in which a unit may land after its attack.</summary>
public abstract class IFallArea
{
    readonly Character owner;

    /// <summary>Creates a landing area.</summary>
    /// <param name="args">
    /// Two numbers for each part of the area: its opening angle in degrees, and its length in world units. A single number is the radius of a circle.
    /// </param>
    protected IFallArea(Character owner, FallAreaType type, FallCenter center, params ReadOnlySpan<float> args)
    {
        (this.owner, fallAreaType, fallCenter) = (owner, type, center);
        if (args.Length == 1) args = [360, args[0]];
        for (var i = 0; i < args.Length; i += 2)
        {
            angle.Add(args[i]);
            length.Add(args[i + 1]);
        }
    }

    public FallCenter fallCenter { get; }

    public FallAreaType fallAreaType { get; }

    /// <summary>Opening angle of each part of the area, in degrees.</summary>
    public List<float> angle { get; } = [];

    /// <summary>
    /// Length of each part of the area in world units. The measurement starts at the edge of the unit in the center of the area. Status effects can change the
    /// length, see <see cref="GetReach"/>.
    /// </summary>
    public List<float> length { get; } = [];

    /// <summary>Factor by which status effects multiply the length of the landing area.</summary>
    public float rangePower { get; private set; } = 1;

    /// <summary>Distance that status effects add to the length of the landing area, in world units.</summary>
    public float rangeAdd { get; private set; }

    /// <summary>
    /// Maximum distance between the pointer and the landing area at which the player can still select a position, in world units. The unit then lands at the
    /// edge of the area. If the pointer is farther away, the unit cannot land.
    /// </summary>
    public float transitionLength { get; init; } = 1;

    /// <summary>Creates a landing area from the values of a table row. Returns null if the game does not support the type.</summary>
    /// <param name="type">Name of a <see cref="FallAreaType"/>.</param>
    /// <param name="center">Name of a <see cref="FallCenter"/>.</param>
    /// <param name="angles">Opening angle of each part of the area, in degrees.</param>
    /// <param name="extraRadius">Length of each part of the area, in world units.</param>
    public static IFallArea? Create(Character owner, string type, string center, int[] angles, float[] extraRadius)
    {
        var (kind, round) = (Parser.ToEnum(type, FallAreaType.SectorForward), Parser.ToEnum(center, FallCenter.Target));
        var (angle, reach) = (angles.ElementAtOrDefault(0), extraRadius.ElementAtOrDefault(0));
        return kind switch
        {
            FallAreaType.Circle => new CircleArea(owner, kind, round, angle, reach),
            FallAreaType.SectorForward or FallAreaType.SectorBackward => new SectorArea(owner, kind, round, angle, reach),
            FallAreaType.SectorFB => new TwoSectorArea(owner, kind, round, angle, reach, angles.ElementAtOrDefault(1), extraRadius.ElementAtOrDefault(1)),
            _ => null,
        };
    }

    public void SetRangePower(float power, float add) => (rangePower, rangeAdd) = (power, add);

    /// <summary>Returns the unit at the center of the landing area: the last selected target, or the unit that lands.</summary>
    public Character GetCenterCharacter() => fallCenter == FallCenter.Target ? owner.Fight.LastClickTarget ?? owner : owner;

    public Vector3 GetCenterPosition() => GetCenterCharacter().Position;

    /// <summary>
    /// Returns the distance from the center of the landing area to the far edge of one of its parts, in world units. Changes by status effects are included.
    /// </summary>
    public float GetReach(int part) => rangeAdd + GetCenterCharacter().ColliderRadius + length[part] * rangePower;

    /// <summary>
    /// Returns on which side of its center the first part of the landing area is: true for the direction of the attack, false for the opposite direction. An
    /// area of the type <c>SectorForward</c> is in the direction of the attack, unless the arena ends shortly behind the center.
    /// </summary>
    public bool OpensForward(Vector3 attackDirection)
    {
        if (fallAreaType != FallAreaType.SectorForward) return fallAreaType != FallAreaType.SectorBackward;
        var center = GetCenterCharacter();
        return Tools.OnFloor(center.Position + attackDirection * (center.ColliderRadius + 3 * owner.ColliderRadius)).Length() <= owner.Fight.Radius;
    }

    /// <summary>Returns the shapes that form the landing area: a circle, or one or two sectors (slices of a circle).</summary>
    /// <param name="StartCharacter">The unit from which the attack comes: the attacker, or the previous target.</param>
    /// <param name="EndCharacter">The target of the attack.</param>
    public abstract Circle[] GetParts(Character StartCharacter, Character EndCharacter);

    /// <summary>Returns whether the unit may land at a point.</summary>
    /// <param name="StartCharacter">The unit from which the attack comes: the attacker, or the previous target.</param>
    /// <param name="EndCharacter">The target of the attack.</param>
    public abstract bool CheckPoint(Character StartCharacter, Character EndCharacter, Vector3 point);

    /// <summary>
    /// Returns true for a point outside the landing area that is at most <see cref="transitionLength"/> away from it. The unit can then land at the edge of the
    /// area.
    /// </summary>
    /// <param name="StartCharacter">The unit from which the attack comes: the attacker, or the previous target.</param>
    /// <param name="EndCharacter">The target of the attack.</param>
    public abstract bool CheckTransitionPoint(Character StartCharacter, Character EndCharacter, Vector3 point);

    /// <summary>Returns the position on the edge of the landing area that is used instead of a point outside. Its height is 0.</summary>
    /// <param name="StartCharacter">The unit from which the attack comes: the attacker, or the previous target.</param>
    /// <param name="EndCharacter">The target of the attack.</param>
    public abstract Vector3 GetFallAreaPositionHorizon(Character StartCharacter, Character EndCharacter, Vector3 point);

    /// <summary>Returns whether another unit stands in the landing area, at least partly.</summary>
    public abstract bool CheckCircle(Character nowCharacter, Character anotherCharacter);

    /// <summary>Returns one part of the landing area as a sector, which is a part of a circle.</summary>
    /// <param name="isForward">True if the sector opens in the direction of the attack, false if it opens in the opposite direction.</param>
    protected Sector GetSector(int part, bool isForward, Character StartCharacter, Character EndCharacter)
        => new(GetCenterPosition(), GetReach(part), angle[part], Tools.GetDirectionHorizon(StartCharacter.Position, EndCharacter.Position), isForward);

    protected bool Reaches(int part, bool isForward, Character nowCharacter, Character anotherCharacter)
    {
        var direction = fallCenter == FallCenter.Target ? Tools.GetDirectionHorizon(nowCharacter.Position, GetCenterPosition()) : owner.Forward;
        return new Sector(GetCenterPosition(), GetReach(part), angle[part], direction, isForward)
            .Intersect(anotherCharacter.Position, anotherCharacter.ColliderRadius + nowCharacter.ColliderRadius);
    }
}
