namespace Kelto;

/// <summary>Opens the film of the game.</summary>
public sealed class MovieUIControl : UIControl
{
    [Authored] public MovieUI movieUIView = null!;

    public override void EnableInteractable(bool enable) => movieUIView.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => movieUIView.EnableBlocksRaycasts(enable);

    protected override void OnCreated() => movieUIView.Initialize(movieUIView.Object, this);
}
