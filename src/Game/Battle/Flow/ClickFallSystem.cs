namespace Kelto.BattleScene;

/// <summary>Shows on the ground where somebody may land, and the room that she would take there.</summary>
public sealed class ClickFallSystem(Fight fight) : IGameSystem
{
    static readonly Vector3 projectorHeight = new(0, 2.5f, 0);

    /// <summary>The ring of the mark is a little smaller than its picture.</summary>
    const float RingShare = 0.83f;

    SceneObject projectorManager = null!;
    SceneObject marker = null!;

    public async Task Initialize()
    {
        var (projectors, mark) = await Tools.WhenAll(Load("ProjectorManager.prefab"), Load("FallArea.prefab"));
        (projectorManager, marker) = (projectors!.Copy(), mark!.Copy());
        marker.ActiveSelf = false;
        // What lies beyond the arena is not painted.
        foreach (var projector in projectorManager.GetAllBelow<Projector>(withInactive: true)) projector.Material!.Set("border", new Vector4(Vector3.Zero, fight.Radius));

        static Task<SceneObject?> Load(string key) => AddressableTools.LoadAssetAsync<SceneObject>(key, ReleaseMode.Default);
    }

    /// <summary>A circle round somebody's own room.</summary>
    public void OpenCircleProjector(Vector3 center, float characterRange, float circleRange)
        => Open("CircleProjector", center + projectorHeight, 0, characterRange + circleRange);

    /// <summary>How far an ultimate reaches round its target.</summary>
    public void ShowReach(Vector3 center, float reach) => Open("ReachProjector", center + projectorHeight, 0, reach);

    public void OpenSectorProjector(Vector3 position, Vector3 forward, float angle, float length) => OpenSector("", position, forward, angle, length);

    /// <summary>The second of two.</summary>
    public void OpenSectorProjector2(Vector3 position, Vector3 forward, float angle, float length) => OpenSector("_1", position, forward, angle, length);

    public void CloseFallProjector()
    {
        foreach (var projector in projectorManager.Transform.Children) projector.Object.ActiveSelf = false;
    }

    /// <summary>Shows the room that somebody would take.</summary>
    public void ShowMarker(Vector3 place, float radius, bool isFree)
    {
        marker.ActiveSelf = true;
        marker.Transform.Position = place + projectorHeight;
        foreach (var mark in marker.GetAllBelow<Projector>(withInactive: true))
        {
            mark.OrthographicSize = radius / RingShare;
            mark.Object.ActiveSelf = mark.Object.Name == (isFree ? "Free" : "Taken");
        }
    }

    public void HideMarker() => marker.ActiveSelf = false;

    /// <summary>Whether whose turn it is would stand in somebody, in an obstacle, or outside of the arena.</summary>
    public bool CheckOverLap(Vector3 place)
    {
        var actor = fight.nowActionCharacter!;
        var room = new Cylinder(place + actor.ColliderCenter, actor.ColliderRadius, actor.ColliderHeight);
        return (place with { Y = 0 }).Length() > fight.Radius
            || fight.Terrain.PredictivePathBattleHDO.Exists(piece => piece.IntersectCollider(room))
            || fight.Characters.GetAllCharacter().Exists(other => other != actor && room.Intersect(other.Cylinder));
    }

    void OpenSector(string second, Vector3 position, Vector3 forward, float angle, float length)
    {
        var heading = float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
        Open("ConeProjector" + second, position, heading, length).Material!.Set("_Expand", Math.Clamp(angle / 360, 0, 1));
        if (angle >= 360) return;
        Open("LBorderProjector" + second, position, heading - angle / 2, length);
        Open("RBorderProjector" + second, position, heading + angle / 2, length);
    }

    /// <summary>It looks down, its own up along a heading.</summary>
    Projector Open(string name, Vector3 position, float heading, float size)
    {
        var projector = projectorManager.Child(name)!.Get<Projector>()!;
        projector.Object.ActiveSelf = true;
        projector.OrthographicSize = size;
        (projector.Transform.Position, projector.Transform.LocalAngles) = (position, new Vector3(90, heading, 0));
        return projector;
    }
}
