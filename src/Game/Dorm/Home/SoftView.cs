namespace Kelto.DormScene;

/// <summary>Lets the room behind a screen be seen softly while that is open.</summary>
public sealed class SoftView : Component
{
    static Grading? Eye => Camera.Main?.Get<Grading>();

    protected override void OnEnabled() => Eye?.IsSoft = true;

    protected override void OnDisabled() => Eye?.IsSoft = false;
}
