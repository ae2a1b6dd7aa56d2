namespace Kelto;

/// <summary>Opens the trailer of the game.</summary>
public sealed class MovieUIControl : UIControl<MovieUI>
{
    [Authored] public MovieUI movieUIView = null!;

    protected override MovieUI View => movieUIView;

    protected override void OnCreated() => movieUIView.Initialize(this);
}
