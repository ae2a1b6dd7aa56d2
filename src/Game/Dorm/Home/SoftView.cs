namespace Kelto.DormScene;

/// <summary>Lets the room behind a screen be seen softly while that is open.</summary>
public sealed class SoftView : Component
{
    static Grading? Eye => Camera.Main?.Get<Grading>();

    protected override void OnEnabled() => Set(1, -1);

    protected override void OnDisabled() => Set(0, 0);

    static void Set(float tilt, float sharp)
    {
        if (Eye is { } eye) (eye.Tilt, eye.Sharp) = (tilt, sharp);
    }
}
