/*
 * Plays the animation chosen in the movement field each time Play is called. Running tweens are
 * completed first, then the case sets a start value where it needs one and starts the new tween.
 */
namespace Kelto.Editors;

/// <summary>Plays one kind of animation on an image when it is tapped.</summary>
public sealed class MovementSample : Component
{
    public enum Movement { Shake, Grow, Fade, Tint, Fill, Count }

    [Authored] public Movement movement;
    [Authored] public Image picture = null!;
    [Authored] public Text number = null!;

    public void Play()
    {
        // Both targets are completed because some cases animate the image and others its
        // transform. Otherwise a tap during a shake or tint could take a half-changed state as its
        // starting point.
        Tweens.Complete(picture);
        Tweens.Complete(picture.Transform);
        switch (movement)
        {
            case Movement.Shake:
                picture.Transform.Shake(0.7f, new Vector3(12, 0, 0));
                break;
            case Movement.Grow:
                // Set at once, so that each tap grows from 0.4. OutBack goes a little beyond 1
                // before it settles.
                picture.Transform.LocalScale = new Vector3(0.4f);
                picture.Transform.ScaleTo(1, 0.4f).With(Ease.OutBack);
                break;
            case Movement.Fade:
                picture.Alpha = 0;
                picture.FadeTo(1, 0.8f);
                break;
            case Movement.Tint:
                picture.ColorTo(Color.Parse("#c8442f"), 0.3f).With(Ease.InOutCubic).Repeat(4, backAndForth: true);
                break;
            case Movement.Fill:
                picture.FillAmount = 0;
                picture.FillTo(1, 1).With(Ease.Linear);
                break;
            case Movement.Count:
                number.CountTo(0, 64_300, 1, "{0}");
                break;
        }
    }
}
