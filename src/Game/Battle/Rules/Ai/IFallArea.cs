namespace Kelto.BattleScene;

/// <summary>Where somebody may land after her attack, for as long as the battle lasts.</summary>
public abstract class IFallArea
{
    readonly Character owner;

    /// <param name="args">An opening in degrees and a reach, for a second part of the area both once more. A reach alone goes all round.</param>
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

    /// <summary>For each part of the area how far it opens, in degrees, and how far it reaches beyond whom it lies round.</summary>
    public List<float> angle { get; } = [];

    /// <inheritdoc cref="angle"/>
    public List<float> length { get; } = [];

    /// <summary>What effects make of her reach: so many times as far, and so much more.</summary>
    public float rangePower { get; private set; } = 1;

    /// <inheritdoc cref="rangePower"/>
    public float rangeAdd { get; private set; }

    /// <summary>How far beyond the edge a pointer that comes from inside still holds on to it.</summary>
    public float transitionLength { get; init; } = 1;

    /// <summary>As a table row says it.</summary>
    public static IFallArea? Of(Character owner, string type, string center, int[] angles, float[] extraRadius)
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

    /// <summary>The one round whom she may land.</summary>
    public Character GetCenterCharacter() => fallCenter == FallCenter.Target ? owner.Fight.LastClickTarget ?? owner : owner;

    public Vector3 GetCenterPosition() => GetCenterCharacter().Position;

    /// <summary>How far a part of it reaches from its middle.</summary>
    public float GetReach(int part) => rangeAdd + GetCenterCharacter().ColliderRadius + length[part] * rangePower;

    /// <summary>
    /// Whether its first part opens in the direction of the attack. One of which the edge of the arena leaves no more than a strip opens against it.
    /// </summary>
    public bool LeadsOn(Vector3 way)
    {
        if (fallAreaType != FallAreaType.SectorForward) return fallAreaType != FallAreaType.SectorBackward;
        var center = GetCenterCharacter();
        return Tools.OnFloor(center.Position + way * (center.ColliderRadius + 3 * owner.ColliderRadius)).Length() <= owner.Fight.Radius;
    }

    /// <summary>What it covers: a circle, or up to two sectors.</summary>
    /// <param name="StartCharacter">From whom the attack comes: the attacker, or the target before.</param>
    /// <param name="EndCharacter">To whom it goes.</param>
    public abstract Circle[] GetParts(Character StartCharacter, Character EndCharacter);

    /// <summary>Whether she may land at a point.</summary>
    /// <inheritdoc cref="GetParts"/>
    public abstract bool CheckPoint(Character StartCharacter, Character EndCharacter, Vector3 point);

    /// <summary>Whether a point lies so little outside that it is drawn to the edge.</summary>
    /// <inheritdoc cref="GetParts"/>
    public abstract bool CheckTransitionPoint(Character StartCharacter, Character EndCharacter, Vector3 point);

    /// <summary>The point of the edge, on the ground, to which one just outside is drawn.</summary>
    /// <inheritdoc cref="GetParts"/>
    public abstract Vector3 GetFallAreaPositionHorizon(Character StartCharacter, Character EndCharacter, Vector3 point);

    /// <summary>Whether somebody else stands in it, even if only in part.</summary>
    public abstract bool CheckCircle(Character nowCharacter, Character anotherCharacter);

    /// <summary>The part that opens along the way from one to the other, or against it.</summary>
    protected Sector GetSector(int part, bool isForward, Character StartCharacter, Character EndCharacter)
        => new(GetCenterPosition(), GetReach(part), angle[part], Tools.GetDirectionHorizon(StartCharacter.Position, EndCharacter.Position), isForward);

    protected bool Reaches(int part, bool isForward, Character nowCharacter, Character anotherCharacter)
    {
        var way = fallCenter == FallCenter.Target ? Tools.GetDirectionHorizon(nowCharacter.Position, GetCenterPosition()) : owner.Forward;
        return new Sector(GetCenterPosition(), GetReach(part), angle[part], way, isForward)
            .Intersect(anotherCharacter.Position, anotherCharacter.ColliderRadius + nowCharacter.ColliderRadius);
    }
}
