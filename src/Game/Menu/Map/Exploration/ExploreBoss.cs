namespace Kelto.MainScene;

/// <summary>The boss of a stage on its exploration map. It never lets the player out of its sight.</summary>
/// <param name="stageID">Whose boss it is.</param>
public sealed class ExploreBoss(int stageID, SceneObject figure) : ExplorePlayer(stageID, figure)
{
    protected override CharacterType Stance => CharacterType.Bow;

    /// <summary>Only some bosses can walk; the others keep the movements that they have.</summary>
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
