namespace Kelto.SpaScene;

/// <summary>The cloth before one of those who rest, with her name, and in its ring what she gets.</summary>
public sealed class SpaCloth : Component
{
    [Authored] public Text nameText = null!;
    [Authored] public SceneObject bowl = null!, plate = null!;

    /// <summary>What she likes best, and the light that comes with it.</summary>
    [Authored] public Image treat = null!, light = null!;
    [Authored] public AudioSource sound = null!;

    /// <param name="name">Null where nobody sits.</param>
    public void Show(string? name)
    {
        nameText.Value = name ?? "";
        (bowl.ActiveSelf, plate.ActiveSelf, treat.Object.ActiveSelf, light.Alpha) = (true, name is not null, false, 0);
    }

    public void Treat(float seconds, float soundDelay)
    {
        bowl.ActiveSelf = false;
        treat.Object.ActiveSelf = true;
        treat.Transform.LocalScale = Vector3.Zero;
        treat.Transform.ScaleTo(1, seconds).With(Ease.OutBack);
        light.FadeTo(1, seconds);
        sound.Play(soundDelay);
    }
}
