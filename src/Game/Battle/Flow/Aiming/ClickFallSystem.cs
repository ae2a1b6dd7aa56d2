namespace Kelto.BattleScene;

/// <summary>Shows on the ground where somebody may land, and the room that she would take there.</summary>
public sealed class ClickFallSystem(Fight fight) : IGameSystem
{
    static readonly Vector3 projectorHeight = new(0, 2.5f, 0);

    /// <summary>The ring of the mark is a little smaller than its picture.</summary>
    const float RingShare = 0.83f;

    SceneObject projectorManager = null!;
    SceneObject marker = null!;

    /// <summary>A tester may hide what is foretold; the makers' previews have nobody who does.</summary>
    static bool IsShown => Core.GetSystem<PredictivePathRenderSystem>() is not { IsShown: false };

    public async Task Initialize()
    {
        var (projectors, mark) = await Tools.WhenAll(Load("ProjectorManager.prefab"), Load("FallArea.prefab"));
        (projectorManager, marker) = (projectors!.Copy(), mark!.Copy());
        marker.ActiveSelf = false;
        // What lies beyond the arena is not painted.
        foreach (var projector in projectorManager.GetAllBelow<Projector>(withInactive: true)) projector.Material!.Set("border", new Vector4(Vector3.Zero, fight.Radius));

        static Task<SceneObject?> Load(string key) => AddressableTools.LoadAssetAsync<SceneObject>(key);
    }

    public void Release()
    {
        projectorManager.Destroy();
        marker.Destroy();
    }

    /// <summary>Shows where somebody may land.</summary>
    /// <param name="StartCharacter">From whom the attack comes: the attacker, or the target before.</param>
    /// <param name="EndCharacter">To whom it goes.</param>
    public void SetupProjector(IFallArea area, Character StartCharacter, Character EndCharacter)
    {
        foreach (var (i, part) in area.GetParts(StartCharacter, EndCharacter).Index())
            if (part is Sector sector) OpenSector(i == 0 ? "" : "_1", sector);
            else Open("CircleProjector", part.center + projectorHeight, 0, part.radius);
    }

    /// <summary>How far an ultimate reaches round its target.</summary>
    public void ShowReach(Vector3 center, float reach) => Open("ReachProjector", center + projectorHeight, 0, reach);

    public void CloseFallProjector()
    {
        foreach (var projector in projectorManager.Transform.Children) projector.Object.ActiveSelf = false;
    }

    /// <summary>Shows the room that somebody would take.</summary>
    public void ShowMarker(Vector3 place, float radius, bool isFree)
    {
        marker.ActiveSelf = IsShown;
        marker.Transform.Position = place + projectorHeight;
        foreach (var mark in marker.GetAllBelow<Projector>(withInactive: true))
        {
            // On the edge of a stone it is whole as well.
            (mark.OrthographicSize, mark.Ground) = (radius / RingShare, place.Y);
            mark.Object.ActiveSelf = mark.Object.Name == (isFree ? "Free" : "Taken");
        }
    }

    public void HideMarker() => marker.ActiveSelf = false;

    /// <summary>Whether whose turn it is would stand in somebody, in an obstacle that is higher than the place, or outside of the arena.</summary>
    public bool CheckOverLap(Vector3 place)
    {
        var actor = fight.nowActionCharacter!;
        var room = new Cylinder(place + actor.ColliderCenter, actor.ColliderRadius, actor.ColliderHeight);
        return (place with { Y = 0 }).Length() > fight.Radius
            || Tools.PointIntersectBattleCollider(place, actor.ColliderRadius, fight.Terrain.PredictivePathBattleHDO)
            || fight.Characters.GetAllCharacter().Exists(other => other != actor && room.Intersect(other.Cylinder));
    }

    void OpenSector(string second, Sector shown)
    {
        var (place, heading) = (shown.center + projectorHeight, float.RadiansToDegrees(MathF.Atan2(shown.Axis.X, shown.Axis.Z)));
        Open("ConeProjector" + second, place, heading, shown.radius).Material!.Set("_Expand", Math.Clamp(shown.angle / 360, 0, 1));
        if (shown.angle >= 360) return;
        Open("LBorderProjector" + second, place, heading - shown.angle / 2, shown.radius);
        Open("RBorderProjector" + second, place, heading + shown.angle / 2, shown.radius);
    }

    /// <summary>It looks down, its own up along a heading.</summary>
    Projector Open(string name, Vector3 position, float heading, float size)
    {
        var projector = projectorManager.Child(name)!.Get<Projector>()!;
        projector.Object.ActiveSelf = IsShown;
        projector.OrthographicSize = size;
        (projector.Transform.Position, projector.Transform.LocalAngles) = (position, new Vector3(90, heading, 0));
        return projector;
    }
}
