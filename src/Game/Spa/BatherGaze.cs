/*
 * Follows one target every frame and chooses a new one after 3 to 7 seconds, or sooner if the
 * target is gone.
 */
namespace Kelto.SpaScene;

/// <summary>Whoever rests looks now at the player, now at one of the others.</summary>
public sealed class BatherGaze : Component
{
    public Transform head = null!;

    Gaze? gaze;
    Transform watched = null!;
    float watchesUntil;

    protected override void OnLateUpdate()
    {
        if (Clock.Time > watchesUntil || watched == null) (watched, watchesUntil) = (Choose(), Clock.Time + Chance.Between(3f, 7f));
        (gaze ??= new Gaze(Transform, head)).Follow(watched.Position);
    }

    Transform Choose()
    {
        var others = Scenes.FindAll<BatherGaze>().FindAll(other => other != this);
        // The upper bound is exclusive, so the camera wins on 0 of {0, 1}, and also when nobody
        // else is there.
        return others.Count == 0 || Chance.Between(0, 2) == 0 ? Camera.Main!.Transform : others[Chance.Between(0, others.Count)].head;
    }
}
