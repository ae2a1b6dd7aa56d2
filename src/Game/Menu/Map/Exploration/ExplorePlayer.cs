namespace Kelto.MainScene;

/// <summary>The model of a unit that walks over an exploration map.</summary>
public class ExplorePlayer
{
    protected const string EXPLORE_ANIMATOR_ASSETKEY = "ExploreAnimator.controller";

    const float Size = 1.5f, SidewaysFrom = 1;

    /// <summary>Rotation of the model for each <see cref="ClockPosition"/>, in degrees. The model is tilted because the map is seen from above.</summary>
    static readonly Vector3[] rotations =
    [
        new(-30, 0, 0), new(-25.7f, 33.7f, -16.1f), new(-14.5f, 63.4f, -26.6f), new(0, 90, -30), new(14.5f, 117, -26.6f), new(25.7f, 146, -16.1f),
        new(30, 180, 0), new(25.7f, -146, 16.1f), new(14.5f, -117, 26.6f), new(0, -90, 30), new(-14.5f, -63.4f, 26.6f), new(-25.7f, -33.7f, 16.1f),
    ];

    protected readonly int id;
    protected readonly SceneObject player;
    protected Animator? animator;
    readonly SceneObject player3dObject;

    /// <param name="presetID">ID of the unit in <c>SabrelPreset</c>.</param>
    /// <param name="figure">Parent of the model in the user interface.</param>
    public ExplorePlayer(int presetID, SceneObject figure)
    {
        (id, player, transform) = (presetID, figure, (RectTransform)figure.Transform);
        transform.LocalScale *= Size;
        player3dObject = figure.Child(EffectTools.ModelInCanvas)!;
    }

    /// <summary>Directions as the hours of a clock: 0 is up, 3 is right.</summary>
    public enum ClockPosition { CPos0, CPos1, CPos2, CPos3, CPos4, CPos5, CPos6, CPos7, CPos8, CPos9, CPos10, CPos11 }

    public RectTransform transform { get; }

    /// <summary>Type of the unit's weapon. The animation state in which the unit stands still has the same name.</summary>
    protected virtual CharacterType Stance => SabrelPreset.Instance.Find(id)?.Kind ?? CharacterType.Null;

    public async Task Init()
    {
        await Task.WhenAll(ConfigTools.LoadBattleRouteConfig(), TransformExploreAnimator());
        foreach (var sounds in animator?.GetBehaviours<SoundKeyBehaviour>() ?? []) sounds.InitKeyActions();
        PlayAnimation(ExplorePlayerState.Stand);
    }

    /// <summary>Replaces the battle animations with those for exploration.</summary>
    public virtual async Task TransformExploreAnimator()
    {
        var controller = await AddressableTools.LoadAssetAsync<AnimatorController>(EXPLORE_ANIMATOR_ASSETKEY);
        animator ??= player3dObject.OrNull()?.GetBelow<Animator>();
        animator?.Controller = controller;
    }

    public void PlayAnimation(ExplorePlayerState state)
    {
        if (player3dObject.OrNull() is { ActiveInHierarchy: true }) animator?.Play(state == ExplorePlayerState.Walk ? "Walk" : $"{Stance}");
    }

    /// <summary>Moves the model to a position, then runs the action.</summary>
    /// <param name="playMove">True lets the model walk there, false places it there at once.</param>
    public void MovePostion(RectTransform target, Action? action, bool playMove)
    {
        RotatePlayer(target);
        var position = target.Position with { Z = transform.Position.Z };
        if (!playMove)
        {
            transform.Position = position;
            action?.Invoke();
            return;
        }
        PlayAnimation(ExplorePlayerState.Walk);
        transform.MoveInWorldTo(position, Vector3.Distance(transform.Position, position) / ConfigTools.BattleRouteConfig.anotherConfig.An_ExploreSpeed).With(Ease.Linear).Then(() =>
        {
            // Stop walking before the action runs, because the action may start the next movement.
            PlayAnimation(ExplorePlayerState.Stand);
            action?.Invoke();
        });
    }

    public void RotatePlayer(RectTransform target)
    {
        var direction = target.Position - transform.Position;
        RotatePlayer((direction.X, direction.Y > 0) switch
        {
            ( > SidewaysFrom, true) => ClockPosition.CPos2,
            ( < -SidewaysFrom, true) => ClockPosition.CPos10,
            (_, true) => ClockPosition.CPos0,
            ( > SidewaysFrom, false) => ClockPosition.CPos4,
            ( < -SidewaysFrom, false) => ClockPosition.CPos8,
            _ => ClockPosition.CPos6,
        });
    }

    public void RotatePlayer(ClockPosition position) => player3dObject.Transform.LocalAngles = VectorByClock(position);

    public static Vector3 VectorByClock(ClockPosition position) => rotations[Enum.IsDefined(position) ? (int)position : (int)ClockPosition.CPos3];

    public void SetThreeDObjectActive(bool value) => player3dObject.ActiveSelf = value;

    public void Destory() => player.OrNull()?.DestroyNow();
}
