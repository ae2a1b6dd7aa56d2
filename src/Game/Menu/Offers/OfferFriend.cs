namespace Kelto.MainScene;

/// <summary>Somebody who stands beside a page and says that it also goes without.</summary>
public sealed class OfferFriend : Component
{
    [Authored] public FullBodyPicture picture = null!;

    /// <summary>The key of her picture's record.</summary>
    [Authored] public string who = "";

    protected override void OnStarted() => picture.Show(who).Forget();
}
