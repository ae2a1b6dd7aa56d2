namespace Kelto.MainScene;

/// <summary>Somebody who stands beside a page and says that it also goes without.</summary>
public sealed class OfferFriend : Component
{
    [Authored] public FullBodyPicture picture = null!;

    /// <summary>The key of her picture's record.</summary>
    [Authored] public string who = "";

    protected override void OnStarted() => Come().Forget();

    /// <summary>Nobody needs a weapon here.</summary>
    async Task Come()
    {
        await picture.Show(who);
        if (!IsDestroyed) picture.living.GetAllBelow<PuppetPart>().Find(static part => part.Object.Name == "weapon")?.Object.ActiveSelf = false;
    }
}
