namespace Kelto;

/// <summary>Moves its object slowly up and down around its original position.</summary>
public sealed class ImageMove : Component
{
    /// <summary>Maximum distance from the original position, as a fraction (0 to 1) of the canvas height.</summary>
    [Authored] public float moveProportion = 0.01f;

    /// <summary>Distance per frame, in UI units.</summary>
    [Authored] public float moveSpeed = 0.07f;

    float baseY, moveRenge;
    bool isMoveUp;

    protected override void OnStarted()
    {
        baseY = Object.Rect.AnchoredPosition.Y;
        moveRenge = moveProportion * Canvas.Above(Transform)!.Root.Rect.Height;
    }

    protected override void OnUpdate()
    {
        Object.Rect.AnchoredPosition += new Vector2(0, isMoveUp ? moveSpeed : -moveSpeed);
        var offset = Object.Rect.AnchoredPosition.Y - baseY;
        if (MathF.Abs(offset) >= moveRenge) isMoveUp = offset < 0;
    }
}
