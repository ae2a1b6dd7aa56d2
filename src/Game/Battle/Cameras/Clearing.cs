namespace Kelto.BattleScene;

/// <summary>Lets others and scenery make room, so that one sees whom the picture is about.</summary>
/// <param name="camera">The one that shows it.</param>
sealed class Clearing(Fight fight, Camera camera)
{
    /// <summary>Those of whom one sees less or nothing during a close-up.</summary>
    readonly List<CharacterModel> seenOtherwise = [];

    /// <summary>It is elsewhere than in the frame before.</summary>
    bool hasCut;
    Vector3 lastPlace;

    /// <summary>Whom alone the picture is about; null while it shows everybody.</summary>
    public HashSet<Character>? Fighters { get; set; }

    /// <summary>
    /// Lets those fade who would hide the fighters, stand so right behind one of them that they seem to be a part of her, or be seen in part at the edge of
    /// the picture, at an ultimate whoever it does not reach, and scenery before the fighters.
    /// </summary>
    /// <param name="view">What one will see of the field.</param>
    /// <param name="eye">From where one looks now.</param>
    /// <param name="isAttack">One sees somebody attack.</param>
    public void Update(CameraPose view, Vector3 eye, bool isAttack)
    {
        const float leap = 1;
        (hasCut, lastPlace) = (Vector3.Distance(eye, lastPlace) > leap, eye);
        var standing = fight.Characters.StandingList.FindAll(static unit => unit.model is { CharacterGameObject.IsDestroyed: false });
        // Where one sees everybody, a stone may stay before somebody's feet.
        var seen = standing.FindAll(unit => Fighters?.Contains(unit) ?? IsBehindStone(Body.Of(unit).Chest)).ConvertAll(Body.Of);
        foreach (var unit in standing)
        {
            var shape = Body.Shape(unit);
            unit.model!.IsFaded = Fighters?.Contains(unit) == false && (fight.nowActionCharacter is { IsUseUlt: true } || IsCut(view, shape, unit.model.IsFaded)
                || seen.Exists(body => Disturbs(shape, body)));
        }
        // Where to land is chosen by the mark on the ground, to its near edge.
        if (fight.nowActionCharacter is { model.phantom: { ActiveInHierarchy: true, Transform.Position: var place } } landing)
            seen.Add(Body.At(landing, place + Tools.GetDirectionHorizon(place, view.Position) * landing.ColliderRadius));
        var isPicture = Fighters is not null && !isAttack;
        SeeThrough(view.Position, seen, isPicture);
        SeeThrough(eye, seen, isPicture);

        bool IsBehindStone(Vector3 point)
            => fight.Terrain.battleColliderList.Exists(piece => HeightDifferenceSystem.IsObstacle(piece) && piece.IntersectSegment(view.Position, point, out _));

        bool Disturbs(Body shape, Body fighter)
        {
            if (shape.Hides(view.Position, fighter.Chest) || shape.Hides(view.Position, fighter.Head)) return true;
            if (!isAttack) return false;
            // In an attack one sees their feet, too, and what they have in their hands.
            var arm = Vector3.Cross(fighter.Feet - view.Position, Vector3.UnitY).Normalized() * (fighter.Radius * 0.7f);
            return shape.Hides(view.Position, fighter.Shins) || shape.Hides(view.Position, fighter.Shins + arm) || shape.Hides(view.Position, fighter.Shins - arm)
                || fighter.Hides(view.Position, shape.Chest);
        }
    }

    /// <summary>Lets scenery give way that stands before a part of somebody, and wholly what the eye is in or right at, unless somebody stands on it.</summary>
    /// <param name="isPicture">No trace of it stays: where nobody runs or chooses a way, nobody needs to know what stands there.</param>
    public void SeeThrough(Vector3 eye, List<Body> seen, bool isPicture = false)
    {
        // Round an ultimate it is dark: nobody misses what would only fill a corner.
        const float usual = 1, inNight = 2.6f;
        var isNight = fight.nowActionCharacter is { IsUseUlt: true };
        var room = isNight ? inNight : usual;
        var lens = new Cylinder(eye, room, room * 2);
        foreach (var piece in fight.Terrain.battleColliderList.Where(HeightDifferenceSystem.IsObstacle))
        {
            // What she stands on hides nobody, even while it still lifts her.
            var standing = seen.FindAll(body => piece.Contain2DPoint(body.Feet));
            var isTouched = piece.IntersectCollider(lens) && standing.Count == 0;
            if (isTouched || seen.Exists(body => !standing.Contains(body) && Hides(piece, body)))
                piece.Object.GetOrAdd<Veil>().GiveWay(isGone: isTouched || isPicture || fight.IsGameOver, hasCut || isNight);
        }

        bool Hides(BattleCollider piece, Body body)
        {
            var side = Vector3.Cross(body.Feet - eye, Vector3.UnitY).Normalized() * (body.Radius / 2);
            foreach (var point in (ReadOnlySpan<Vector3>)[body.Shins, body.Chest, body.Head])
                foreach (var aside in (ReadOnlySpan<Vector3>)[Vector3.Zero, side, -side])
                    if (piece.IntersectSegment(eye, point + aside, out _)) return true;
            return false;
        }
    }

    /// <summary>Whether an edge of the picture goes through somebody, or hardly passes her who has faded for that.</summary>
    bool IsCut(CameraPose view, Body body, bool hasFaded)
    {
        const float usualEdge = 1, fadedEdge = 0.94f;
        var edge = hasFaded ? fadedEdge : usualEdge;
        var toCamera = Quaternion.Conjugate(view.Rotation);
        var (feet, head) = (Vector3.Transform(body.Feet - view.Position, toCamera), Vector3.Transform(body.Top - view.Position, toCamera));
        if (feet.Z <= 0) return true;
        var height = MathF.Tan(float.DegreesToRadians(view.FieldOfView / 2)) * feet.Z * edge;
        var width = height * camera.Aspect;
        return MathF.Abs(feet.X) + body.Radius > width || feet.Y < -height || head.Y > height;
    }

    /// <summary>
    /// Hides all units except the attacker, the target, and the other targets of the same action behind it.
    /// Also hides the coloured outline that units have behind scenery: here it would be a small spot of colour.
    /// </summary>
    /// <param name="isFieldSeen">Whether all units of the target's side that are further away stay visible.</param>
    public void LeaveAlone(Character striker, Character struck, Vector3 eye, bool isFieldSeen = false)
    {
        BringBack();
        var hits = fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions).Select(static hit => hit.underer).ToHashSet();
        foreach (var unit in fight.Characters.StandingList)
        {
            if (unit.model is not { CharacterGameObject.IsDestroyed: false } model) continue;
            model.ShowsOutlineThroughScenery = false;
            var isBehind = (isFieldSeen || (striker != struck && unit.Faction == struck.Faction && hits.Contains(unit))) && DistanceTo(unit) > DistanceTo(struck);
            if (unit != striker && unit != struck && !isBehind) model.EnabledRenderer(false);
            seenOtherwise.Add(model);
        }

        float DistanceTo(Character unit) => Vector3.Distance(eye, Body.Of(unit).Feet);
    }

    /// <summary>Everybody is seen again.</summary>
    public void BringBack()
    {
        foreach (var model in seenOtherwise.Where(static model => !model.CharacterGameObject.IsDestroyed))
        {
            model.ShowsOutlineThroughScenery = true;
            model.EnabledRenderer(true);
        }
        seenOtherwise.Clear();
    }
}
