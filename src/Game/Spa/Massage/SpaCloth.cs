namespace Kelto.SpaScene;

/// <summary>Curtain in front of a unit. It shows the unit's name and the treat that the unit receives, such as tea or music.</summary>
public sealed class SpaCloth : Component
{
    [Authored] public Text nameText = null!;
    [Authored] public SceneObject bowl = null!, namePlate = null!;

    /// <summary>Image of the treat, such as tea.</summary>
    [Authored] public Image treat = null!;

    /// <summary>Light around the treat.</summary>
    [Authored] public Image light = null!;
    [Authored] public AudioSource sound = null!;

    /// <summary>Shows the curtain with the name of a unit.</summary>
    /// <param name="name">Name of the unit; null for an empty seat.</param>
    public void Show(string? name)
    {
        nameText.Value = name ?? "";
        (bowl.ActiveSelf, namePlate.ActiveSelf, treat.Object.ActiveSelf, light.Alpha) = (true, name is not null, false, 0);
    }

    public void ShowTreat(float seconds, float soundDelay)
    {
        bowl.ActiveSelf = false;
        treat.Object.ActiveSelf = true;
        treat.Transform.LocalScale = Vector3.Zero;
        treat.Transform.ScaleTo(1, seconds).With(Ease.OutBack);
        light.FadeTo(1, seconds);
        sound.Play(soundDelay);
    }
}
