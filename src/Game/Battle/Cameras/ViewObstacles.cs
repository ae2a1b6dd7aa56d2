namespace Kelto.BattleScene;

/// <summary>Keeps the view free: fades or hides the units and the scenery in front of the units that the camera should show.</summary>
/// <param name="camera">The camera of the battle.</param>
sealed class ViewObstacles(Fight fight, Camera camera)
{
    /// <summary>Models that a close-up has hidden or displayed differently. They return to normal after the close-up.</summary>
    readonly List<CharacterModel> changedModels = [];

    /// <summary>True if the camera has jumped to another position since the last frame.</summary>
    bool hasCut;
    Vector3 lastPosition;

    /// <summary>The units that the camera should show; null if it should show all units.</summary>
    public HashSet<Character>? ShownUnits { get; set; }

    /// <summary>
    /// Fades all units that disturb the view of the <see cref="ShownUnits"/>: units that hide one of them, stand directly behind one, or are cut off at the
    /// edge of the screen. During an ultimate, all units fade that don't take part in it.
    /// Also fades scenery in front of the shown units.
    /// </summary>
    /// <param name="view">Position and direction to which the camera moves.</param>
    /// <param name="cameraPosition">Current position of the camera.</param>
    /// <param name="isAttack">True while the camera follows an attack.</param>
    public void Update(CameraPose view, Vector3 cameraPosition, bool isAttack)
    {
        const float minCutDistance = 1;
        (hasCut, lastPosition) = (Vector3.Distance(cameraPosition, lastPosition) > minCutDistance, cameraPosition);
        var standing = fight.Characters.StandingList.FindAll(static unit => unit.model is { CharacterGameObject.IsDestroyed: false });
        // While the camera shows all units, only fade scenery that hides the chest of a unit. It may hide the feet.
        var seen = standing.FindAll(unit => ShownUnits?.Contains(unit) ?? IsBehindStone(Body.Of(unit).Chest)).ConvertAll(Body.Of);
        foreach (var unit in standing)
        {
            var shape = Body.Shape(unit);
            unit.model!.IsFaded = ShownUnits?.Contains(unit) == false && (fight.nowActionCharacter is { IsUseUlt: true } || IsCut(view, shape, unit.model.IsFaded)
                || seen.Exists(body => Disturbs(shape, body)));
        }
        // While the player selects a landing position, a preview shows the unit there. Scenery must not hide this preview.
        if (fight.nowActionCharacter is { model.phantom: { ActiveInHierarchy: true, Transform.Position: var position } } landing)
            seen.Add(Body.At(landing, position + Tools.GetDirectionHorizon(position, view.Position) * landing.ColliderRadius));
        var hidesCompletely = ShownUnits is not null && !isAttack;
        SeeThrough(view.Position, seen, hidesCompletely);
        SeeThrough(cameraPosition, seen, hidesCompletely);

        bool IsBehindStone(Vector3 point)
            => fight.Terrain.battleColliderList.Exists(piece => HeightDifferenceSystem.IsObstacle(piece) && piece.IntersectSegment(view.Position, point, out _));

        bool Disturbs(Body shape, Body fighter)
        {
            if (shape.Hides(view.Position, fighter.Chest) || shape.Hides(view.Position, fighter.Head)) return true;
            if (!isAttack) return false;
            // During an attack, the feet and the weapons must be visible, too.
            var arm = Vector3.Cross(fighter.Feet - view.Position, Vector3.UnitY).Normalized() * (fighter.Radius * 0.7f);
            return shape.Hides(view.Position, fighter.Shins) || shape.Hides(view.Position, fighter.Shins + arm) || shape.Hides(view.Position, fighter.Shins - arm)
                || fighter.Hides(view.Position, shape.Chest);
        }
    }

    /// <summary>
    /// Fades scenery that hides a part of the units that should be visible. Scenery very near to the camera disappears completely, unless one of these units
    /// stands on it.
    /// </summary>
    /// <param name="cameraPosition">Position of the camera.</param>
    /// <param name="seen">The space of the units that should be visible.</param>
    /// <param name="hidesCompletely">True to hide the scenery completely. Otherwise, it stays faintly visible.</param>
    public void SeeThrough(Vector3 cameraPosition, List<Body> seen, bool hidesCompletely = false)
    {
        // Distance from the camera within which scenery disappears, in world units. It is larger during an ultimate, when the surroundings are dark.
        const float normalDistance = 1, ultimateDistance = 2.6f;
        var isUltimate = fight.nowActionCharacter is { IsUseUlt: true };
        var room = isUltimate ? ultimateDistance : normalDistance;
        var lens = new Cylinder(cameraPosition, room, room * 2);
        foreach (var piece in fight.Terrain.battleColliderList.Where(HeightDifferenceSystem.IsObstacle))
        {
            // Find the units that stand on this rock. A rock does not hide a unit on top of it.
            var standing = seen.FindAll(body => piece.Contain2DPoint(body.Feet));
            var isTouched = piece.IntersectCollider(lens) && standing.Count == 0;
            if (isTouched || seen.Exists(body => !standing.Contains(body) && Hides(piece, body)))
                piece.Object.GetOrAdd<SceneryFade>().Fade(isGone: isTouched || hidesCompletely || fight.IsGameOver, hasCut || isUltimate);
        }

        bool Hides(BattleCollider piece, Body body)
        {
            var side = Vector3.Cross(body.Feet - cameraPosition, Vector3.UnitY).Normalized() * (body.Radius / 2);
            foreach (var point in (ReadOnlySpan<Vector3>)[body.Shins, body.Chest, body.Head])
                foreach (var aside in (ReadOnlySpan<Vector3>)[Vector3.Zero, side, -side])
                    if (piece.IntersectSegment(cameraPosition, point + aside, out _)) return true;
            return false;
        }
    }

    /// <summary>
    /// Returns whether a unit is partly outside of the screen. For a unit that has already faded, the outermost part of the screen counts as outside, too.
    /// Otherwise, a unit at the edge could flicker.
    /// </summary>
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
    /// For a close-up, hides all units except the attacker and the target. Other targets of the same action stay visible if they are behind this target.
    /// Also switches off the coloured outline of units behind scenery. In a close-up, it would only be a small spot of colour.
    /// </summary>
    /// <param name="cameraPosition">Position of the camera.</param>
    /// <param name="keepsDistantUnits">True to keep all units visible that are farther away than the target.</param>
    public void HideOthers(Character attacker, Character target, Vector3 cameraPosition, bool keepsDistantUnits = false)
    {
        ShowHidden();
        var hits = fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions).Select(static hit => hit.underer).ToHashSet();
        foreach (var unit in fight.Characters.StandingList)
        {
            if (unit.model is not { CharacterGameObject.IsDestroyed: false } model) continue;
            model.ShowsOutlineThroughScenery = false;
            var isBehind = (keepsDistantUnits || (attacker != target && unit.Faction == target.Faction && hits.Contains(unit))) && DistanceTo(unit) > DistanceTo(target);
            if (unit != attacker && unit != target && !isBehind) model.EnabledRenderer(false);
            changedModels.Add(model);
        }

        float DistanceTo(Character unit) => Vector3.Distance(cameraPosition, Body.Of(unit).Feet);
    }

    /// <summary>Shows all units again that <see cref="HideOthers"/> has hidden for a close-up.</summary>
    public void ShowHidden()
    {
        foreach (var model in changedModels.Where(static model => !model.CharacterGameObject.IsDestroyed))
        {
            model.ShowsOutlineThroughScenery = true;
            model.EnabledRenderer(true);
        }
        changedModels.Clear();
    }
}
