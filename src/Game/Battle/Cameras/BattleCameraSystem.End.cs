namespace Kelto.BattleScene;

// This part of the class selects the camera views at the end of a wave or a battle.
public sealed partial class BattleCameraSystem
{
    /// <summary>Shows the remaining units at the end of a wave or a battle.</summary>
    /// <param name="doneAction">Called when the camera has arrived.</param>
    public void StartBattleEndMovement(Action? doneAction)
    {
        pursuit = null;
        if (AllUnits is { Length: > 0 } left)
            MoveTo(framing.Fit(new CameraView { distance = cameraData.AIFollowDistance }, playerYaw, left), ViewTime);
        if (doneAction is not null) MainCamera.StartRoutine(CallAfterMovement(doneAction));
    }

    /// <summary>Shows the winning units above the victory title, which is in the lower part of the screen. The title covers only their feet.</summary>
    /// <param name="positions">Position of each unit in this view.</param>
    /// <param name="isCut">True to show the new view at once. False to move the camera there.</param>
    public void StartVictoryMovement(Dictionary<Character, Vector3> positions, bool isCut)
    {
        const float titleSpace = 0.2f, nearer = 0.88f, arms = 0.6f, raised = 0.36f;
        (pursuit, obstacles.ShownUnits) = (null, [.. positions.Keys]);
        Body[] winners = [.. positions.Select(static one => Body.Shape(one.Key) with { Feet = one.Value, Radius = arms, SpaceAbove = raised })];
        var (view, yaw) = framing.FindFreeView(views.victory, playerYaw, currentYaw: null, winners, shapes: []);
        var pose = framing.Fit(view, yaw, winners, titleSpace);
        if (isCut) JumpTo(pose with { Distance = pose.Distance * nearer });
        MoveTo(pose, ViewTime);
        BlurBackground(pose.Distance, isCut ? 0 : ViewTime);
        LightFaces(pose.Distance);
    }

    /// <summary>Adds a light at the camera, so that faces are visible even if they are turned away from the sun.</summary>
    /// <param name="distance">Distance from the camera to the units, in world units.</param>
    void LightFaces(float distance)
    {
        const float strength = 0.6f;
        var lamp = new SceneObject("Lamp", MainCamera.Object).Add<Light>();
        (lamp.Kind, lamp.Color, lamp.Intensity, lamp.Range) = (LightKind.Lamp, Color.Parse("#FFE8CC"), strength, distance * 3);
        lamp.Transform.LocalPosition = Vector3.UnitY;
    }

    /// <summary>Blurs everything behind the units and gives it a blue color. The edges of the units get a warm light.</summary>
    /// <param name="distance">Distance from the camera to the units, in world units.</param>
    /// <param name="seconds">Duration of the change, in seconds; 0 to change everything at once.</param>
    static void BlurBackground(float distance, float seconds)
    {
        const float behind = 1.25f, depth = 32, coolness = 0.5f;
        if (Atmosphere.Current is not { } air) return;
        var (fog, near, far, rim) = (air.Fog, air.FogColor, air.HazeColor, air.Rim);
        var (focus, cool, warm) = (distance * behind, Color.Parse("#3C6CA4"), Color.Parse("#FFD08C"));
        Tweens.Value(0, 1, seconds, fraction =>
        {
            air.Focus = float.Lerp(fog.Y, focus, fraction);
            air.Fog = Vector4.Lerp(fog, fog with { X = focus, Y = MathF.Min(fog.Y, focus + depth) }, fraction);
            air.FogColor = Color.Mix(near, cool, coolness * fraction);
            air.HazeColor = Color.Mix(far, cool, coolness * fraction);
            air.Rim = Color.Mix(rim, warm, fraction);
            air.Apply();
        }).For(air);
    }
}
