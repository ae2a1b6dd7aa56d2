using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Looks at the battle.</summary>
[Unbuilt]
public sealed class BattleCameraSystem(Fight fight) : IGameSystem
{
    const string ShakeTag = "_CameraShake";
    const float ShakeStrength = 0.4f;
    const int Swings = 5;

    const float UsualAspect = 16 / 9f;

    /// <summary>The shares of the picture in which the fighters stand, and how much of it the panels below push them up.</summary>
    const float Width = 0.84f, Height = 0.62f, Lowered = 0.12f;

    /// <summary>What anybody has round her, for weapons and signs.</summary>
    const float Room = 0.6f;

    const float nearest = 9;

    Vector3 home;
    float farthest, arrival;

    /// <summary>It is on its way to another place.</summary>
    public bool IsMoving => Clock.Time < arrival;

    Transform Rig => MainCamera.Transform.Parent!;

    public Camera MainCamera { get; private set; } = null!;

    public async Task Initialize()
    {
        var scene = BattleManager.GetInstance()!.battleSceneData!;
        MainCamera = (await scene.CreateCameraManager()).Child("Main Camera")!.Get<Camera>()!;
        CreateCameraDataAndResetParameters(scene);
    }

    /// <summary>Looks at an arena as that wants it.</summary>
    public void CreateCameraDataAndResetParameters(BattleSceneData scene)
    {
        var data = scene.CreateCameraData(Rig);
        Tweens.Stop(Rig);
        Rig.Position = Vector3.Zero;
        MainCamera.Transform.LocalAngles = data.CameraStartRotation;
        // On a narrow screen the outermost would not be seen.
        farthest = data.LengthDefault * MathF.Max(1, UsualAspect / MainCamera.Aspect);
        MainCamera.Transform.LocalPosition = home = -MainCamera.Transform.Forward * farthest;
        data.Object.Destroy();
    }

    /// <summary>The battle begins.</summary>
    public void BattleStartMovement(float startFov) => Show(fight.Characters.GetAllCharacter(), 1.2f);

    /// <summary>Back to everybody, for the next turn.</summary>
    public void StartNextCharacterMovement() => Show(fight.Characters.GetAllCharacter(), 0.45f);

    /// <summary>Nearer to those whom an attack is about.</summary>
    public void StartRouteForwardMovement(int setType)
    {
        if (fight.nowActionCharacter is { } actor) Show([actor, .. fight.clickTargets], 0.5f, actor.FallPosition);
    }

    /// <summary>The battle or a wave is over.</summary>
    public void StartBattleEndMovement(Action? doneAction)
    {
        var left = fight.Characters.GetAllCharacter();
        Show(left, 0.8f);
        if (doneAction is not null) MainCamera.StartRoutine(Arrive(doneAction));
    }

    /// <summary>Looks at the one whose turn it is, before her ultimate.</summary>
    public void StartBossUseUltSkillMovement(Action? doneAction)
    {
        if (fight.nowActionCharacter is { } actor) Show([actor], 0.5f);
        if (doneAction is not null) MainCamera.StartRoutine(Arrive(doneAction));
    }

    /// <summary>The blow has fallen, and she leaves.</summary>
    public void StartRouteBackwardMovement()
    {
    }

    /// <summary>The blow falls, in a direction.</summary>
    /// <param name="atkBehavior">Has what she throws, if she does.</param>
    public void StartAttackPointMovement(Vector3 setAttackDirection, AttackMotionStateMachineBehaviour? atkBehavior)
    {
    }

    /// <summary>A blow shakes the picture, a critical one more, unless the player wants it to stand still.</summary>
    public void StartCameraShake(bool isCri, float frequency)
    {
        if (ConfigTools.UserConfig is { optionSetting.IsShakeEffect: false }) return;
        var tuning = ConfigTools.BattleRouteConfig!.BattleCameraConfig;
        var (aside, up, seconds) = isCri ? (tuning.CriLRshake, tuning.CriUDshake, tuning.CrishakeTime) : (tuning.LRshake, tuning.UDshake, tuning.shakeTime);
        Routines.StopAll(ShakeTag);
        MainCamera.StartRoutine(Shake(new Vector3(aside, up, 0) * ShakeStrength, seconds * Swings), ShakeTag);
    }

    IEnumerator Arrive(Action doneAction)
    {
        yield return Wait.Until(() => !IsMoving);
        doneAction();
    }

    /// <summary>Goes as near as it can with everybody in the picture, always from the same side.</summary>
    void Show(List<Character> units, float seconds, params ReadOnlySpan<Vector3> places)
    {
        var (view, slope) = (MainCamera.Transform, MathF.Tan(float.DegreesToRadians(MainCamera.FieldOfView / 2)));
        List<Vector3> seen = [];
        foreach (var unit in units) Add(unit.Position, unit.ColliderRadius + Room, unit.ColliderHeight + Room);
        foreach (var place in places) Add(place, Room, Room);
        if (seen.Count == 0) return;

        var middle = (seen.Aggregate(Vector3.Min) + seen.Aggregate(Vector3.Max)) / 2;
        var distance = seen.Max(point => MathF.Max(MathF.Abs(point.X - middle.X) / (MainCamera.Aspect * Width), MathF.Abs(point.Y - middle.Y) / Height) / slope - (point.Z - middle.Z));
        distance = Math.Clamp(distance, nearest, farthest);
        // The lower edge belongs to the panels.
        var target = view.Right * middle.X + view.Up * (middle.Y - slope * distance * Lowered) + view.Forward * (middle.Z - distance);
        Tweens.Stop(Rig);
        Rig.MoveInWorldTo(target - home, seconds).With(Ease.InOutCubic);
        arrival = Clock.Time + seconds;

        void Add(Vector3 feet, float aside, float height)
        {
            foreach (var point in (ReadOnlySpan<Vector3>)[feet - view.Right * aside, feet + view.Right * aside + Vector3.UnitY * height])
                seen.Add(new Vector3(Vector3.Dot(point, view.Right), Vector3.Dot(point, view.Up), Vector3.Dot(point, view.Forward)));
        }
    }

    IEnumerator Shake(Vector3 way, float seconds)
    {
        var moved = Vector3.Zero;
        try
        {
            for (var time = 0f; time < seconds; time += Clock.UnscaledDelta)
            {
                Move(way * (MathF.Cos(time / seconds * Swings * MathF.PI) * (1 - time / seconds)));
                yield return null;
            }
        }
        finally
        {
            if (MainCamera != null) Move(Vector3.Zero);
        }

        void Move(Vector3 to)
        {
            MainCamera.Transform.Position += MainCamera.Transform.DirectionToWorld(to - moved);
            moved = to;
        }
    }
}
