namespace Kelto;

/// <summary>Lets its object sway gently about its place. Several that are seen together do not move as one.</summary>
public sealed class Sway : Component
{
    /// <summary>How far to each side, in degrees and on its way.</summary>
    [Authored] public float Degrees;

    /// <inheritdoc cref="Degrees"/>
    [Authored] public Vector2 Way;

    /// <summary>How long it takes to and fro.</summary>
    [Authored] public float Seconds = 3;

    readonly float ahead = Chance.Between(0f, 1f);
    Vector2 place;

    protected override void OnCreated() => place = Object.Rect.AnchoredPosition;

    protected override void OnUpdate()
    {
        var share = MathF.Sin((Clock.Time / Seconds + ahead) * MathF.Tau);
        Transform.LocalAngles = new Vector3(0, 0, Degrees * share);
        if (Way != Vector2.Zero) Object.Rect.AnchoredPosition = place + Way * share;
    }
}
