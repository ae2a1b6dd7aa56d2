namespace Kelto.BattleScene;

/// <summary>Draws the landing area and the landing position on the ground.</summary>
public sealed class ClickFallSystem(Fight fight) : IGameSystem
{
    static readonly Vector3 projectorHeight = new(0, 2.5f, 0);

    /// <summary>The sprite that marks the landing position contains a ring. This is its radius, as a fraction (0 to 1) of half the sprite's width.</summary>
    const float RingRadius = 0.83f;

    SceneObject projectorManager = null!;
    SceneObject marker = null!;

    /// <summary>False while a tester hides all previews in a battle. The editors always show them.</summary>
    static bool IsShown => Core.GetSystem<PredictivePathRenderSystem>() is not { IsShown: false };

    public async Task Initialize()
    {
        var (projectors, mark) = await Tools.WhenAll(Load("ProjectorManager.prefab"), Load("FallArea.prefab"));
        (projectorManager, marker) = (projectors!.Copy(), mark!.Copy());
        marker.ActiveSelf = false;
        // Tell the materials the radius of the arena, so that they draw nothing beyond its edge.
        foreach (var projector in projectorManager.GetAllBelow<Projector>(withInactive: true)) projector.Material!.Set("border", new Vector4(Vector3.Zero, fight.Radius));

        static Task<SceneObject?> Load(string key) => AddressableTools.LoadAssetAsync<SceneObject>(key);
    }

    public void Release()
    {
        projectorManager.Destroy();
        marker.Destroy();
    }

    /// <summary>Draws the area in which the attacker can land after its attack.</summary>
    /// <param name="StartCharacter">The unit from which the attack comes: the attacker, or the previous target.</param>
    /// <param name="EndCharacter">The target.</param>
    public void SetupProjector(IFallArea area, Character StartCharacter, Character EndCharacter)
    {
        foreach (var (i, part) in area.GetParts(StartCharacter, EndCharacter).Index())
            if (part is Sector sector) OpenSector(i == 0 ? "" : "_1", sector);
            else Open("CircleProjector", part.center + projectorHeight, 0, part.radius);
    }

    /// <summary>Draws the range of an ultimate as a circle around its target.</summary>
    /// <param name="reach">Radius of the circle, in world units.</param>
    public void ShowRange(Vector3 center, float reach) => Open("ReachProjector", center + projectorHeight, 0, reach);

    public void CloseFallProjector()
    {
        foreach (var projector in projectorManager.Transform.Children) projector.Object.ActiveSelf = false;
    }

    /// <summary>Draws the circle that a unit would occupy at its landing position. The colour shows whether the position is free.</summary>
    public void ShowMarker(Vector3 position, float radius, bool isFree)
    {
        marker.ActiveSelf = IsShown;
        marker.Transform.Position = position + projectorHeight;
        foreach (var mark in marker.GetAllBelow<Projector>(withInactive: true))
        {
            // Draw the circle at one height. Otherwise, a part of it would appear below the edge of a rock.
            (mark.OrthographicSize, mark.Ground) = (radius / RingRadius, position.Y);
            mark.Object.ActiveSelf = mark.Object.Name == (isFree ? "Free" : "Taken");
        }
    }

    public void HideMarker() => marker.ActiveSelf = false;

    /// <summary>
    /// Returns true if the current unit cannot land at a position: another unit or a higher obstacle is there, or the position is outside of the arena.
    /// </summary>
    public bool CheckOverLap(Vector3 position)
    {
        var actor = fight.nowActionCharacter!;
        var room = new Cylinder(position + actor.ColliderCenter, actor.ColliderRadius, actor.ColliderHeight);
        return (position with { Y = 0 }).Length() > fight.Radius
            || Tools.PointIntersectBattleCollider(position, actor.ColliderRadius, fight.Terrain.PredictivePathBattleHDO)
            || fight.Characters.GetAllCharacter().Exists(other => other != actor && room.Intersect(other.Cylinder));
    }

    void OpenSector(string second, Sector shown)
    {
        var (position, heading) = (shown.center + projectorHeight, float.RadiansToDegrees(MathF.Atan2(shown.Axis.X, shown.Axis.Z)));
        Open("ConeProjector" + second, position, heading, shown.radius).Material!.Set("_Expand", Math.Clamp(shown.angle / 360, 0, 1));
        if (shown.angle >= 360) return;
        Open("LBorderProjector" + second, position, heading - shown.angle / 2, shown.radius);
        Open("RBorderProjector" + second, position, heading + shown.angle / 2, shown.radius);
    }

    /// <summary>Shows an image on the ground. A projector above the ground looks straight down and projects it.</summary>
    /// <param name="name">Name of the projector, which defines the image.</param>
    /// <param name="heading">Direction of the upper edge of the image, in degrees around the vertical axis.</param>
    /// <param name="size">Half the width of the image, in world units.</param>
    Projector Open(string name, Vector3 position, float heading, float size)
    {
        var projector = projectorManager.Child(name)!.Get<Projector>()!;
        projector.Object.ActiveSelf = IsShown;
        projector.OrthographicSize = size;
        (projector.Transform.Position, projector.Transform.LocalAngles) = (position, new Vector3(90, heading, 0));
        return projector;
    }
}
