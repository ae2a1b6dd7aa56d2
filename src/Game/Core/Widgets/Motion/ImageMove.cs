namespace Kelto;

/// <summary>Lets its object hover up and down around its place.</summary>
public sealed class ImageMove : Component
{
    /// <summary>How far it goes, as a share of the height of the canvas.</summary>
    [Authored] public float moveProportion = 0.01f;

    /// <summary>In every frame.</summary>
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
        var way = Object.Rect.AnchoredPosition.Y - baseY;
        if (MathF.Abs(way) >= moveRenge) isMoveUp = way < 0;
    }
}
