namespace Kelto.BattleScene;

// Who is left in the end.
public sealed partial class BattleCameraSystem
{
    /// <summary>The battle or a wave is over: it looks at those who are left.</summary>
    public void StartBattleEndMovement(Action? doneAction)
    {
        follow = null;
        if (Everybody is { Length: > 0 } left)
            MoveTo(framing.Fit(new CameraView { distance = cameraData.AIFollowDistance }, bearing, left), ViewTime);
        if (doneAction is not null) MainCamera.StartRoutine(Arrive(doneAction));
    }

    /// <summary>The battle is won: it sees all who can still rejoice, over the great word, which hides no more than their feet.</summary>
    /// <param name="places">Where they do so.</param>
    /// <param name="isCut">It has looked at something else, and begins a little nearer.</param>
    public void StartVictoryMovement(Dictionary<Character, Vector3> places, bool isCut)
    {
        const float overWord = 0.2f, nearer = 0.88f, arms = 0.4f, raised = 0.36f;
        (follow, clearing.Fighters) = (null, [.. places.Keys]);
        Body[] winners = [.. places.Select(static one => Body.Shape(one.Key) with { Feet = one.Value, Radius = arms, Signs = raised })];
        var (view, yaw) = framing.LookPast(views.victory, bearing, turnsFrom: null, winners, shapes: []);
        var pose = framing.Fit(view, yaw, winners, overWord);
        if (isCut) JumpTo(pose with { Distance = pose.Distance * nearer });
        MoveTo(pose, ViewTime);
        SoftenBehind(pose.Distance, isCut ? 0 : ViewTime);
        LightFaces(pose.Distance);
    }

    /// <summary>Wherever the sun is, and whoever stands in the shade of a friend.</summary>
    void LightFaces(float distance)
    {
        const float strength = 0.6f;
        var lamp = new SceneObject("Lamp", MainCamera.Object).Add<Light>();
        (lamp.Kind, lamp.Color, lamp.Intensity, lamp.Range) = (LightKind.Lamp, Color.Parse("#FFE8CC"), strength, distance * 3);
        lamp.Transform.LocalPosition = Vector3.UnitY;
    }

    /// <summary>What is farther away than those whom the picture is about steps back, cool and blurred, and a warm light runs round them.</summary>
    static void SoftenBehind(float distance, float seconds)
    {
        const float behind = 1.25f, depth = 32, coolness = 0.5f;
        if (Atmosphere.Current is not { } air) return;
        var (fog, near, far, rim) = (air.Fog, air.FogColor, air.HazeColor, air.Rim);
        var (focus, cool, warm) = (distance * behind, Color.Parse("#3C6CA4"), Color.Parse("#FFD08C"));
        Tweens.Value(0, 1, seconds, share =>
        {
            air.Focus = float.Lerp(fog.Y, focus, share);
            air.Fog = Vector4.Lerp(fog, fog with { X = focus, Y = MathF.Min(fog.Y, focus + depth) }, share);
            air.FogColor = Color.Mix(near, cool, coolness * share);
            air.HazeColor = Color.Mix(far, cool, coolness * share);
            air.Rim = Color.Mix(rim, warm, share);
            air.Apply();
        }).For(air);
    }
}
