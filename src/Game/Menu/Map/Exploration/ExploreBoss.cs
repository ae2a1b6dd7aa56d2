namespace Kelto.MainScene;

/// <summary>The boss of a stage on its exploration map. After each move, it turns to the player.</summary>
/// <param name="stageID">ID of the boss's stage.</param>
public sealed class ExploreBoss(int stageID, SceneObject figure) : ExplorePlayer(stageID, figure)
{
    protected override CharacterType Stance => CharacterType.Bow;

    /// <summary>Loads the walking animations if the boss can move in this stage. Other bosses keep their own animations.</summary>
    public override async Task TransformExploreAnimator()
    {
        animator = player.GetBelow<Animator>();
        if (StagePreset.Instance.Find(id) is not { bossMovePattern: not 0 }) return;
        var controller = await AddressableTools.LoadAssetAsync<AnimatorController>(EXPLORE_ANIMATOR_ASSETKEY);
        animator?.Controller = controller;
    }

    public void MovePostion(RectTransform target, RectTransform playerTransform, Action? action, bool playMove) => MovePostion(target, () =>
    {
        action?.Invoke();
        RotatePlayer(playerTransform);
    }, playMove);
}
