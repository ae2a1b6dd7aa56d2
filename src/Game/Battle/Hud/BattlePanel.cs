using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Base class of the panels in a battle. Each panel uses the child object of the battle's canvas that has the same name as the class.</summary>
public abstract class BattlePanel : IUserInterface
{
    Canvas? canvas;

    /// <summary>The camera that shows the battlefield.</summary>
    protected static Camera ViewCamera => Core.GetSystem<BattleCameraSystem>()!.MainCamera;

    /// <summary>True while the player's units fight automatically.</summary>
    public static bool IsAuto => BattleManager.GetInstance() is { SBAI: true };

    public override Task Initialize(SceneObject uiCanvas)
    {
        canvas = uiCanvas.Get<Canvas>();
        return base.Initialize(uiCanvas.Child(GetType().Name)!);
    }

    /// <summary>Starts a routine that stops when the battle is closed.</summary>
    protected Routine Start(IEnumerator steps) => canvas!.StartRoutine(steps);

    /// <summary>Converts a point of the battlefield to a position on the canvas, measured from the middle of the canvas, in canvas units.</summary>
    public Vector2 ToCanvas(Vector3 point)
    {
        var position = Tools.WorldToScreenPoint(ViewCamera, canvas!.ViewCamera, canvas.Rect, point);
        return new Vector2(position.X, position.Y);
    }

    /// <summary>Returns the position on the canvas above a unit's head and health bar. Returns null if the unit is outside of the screen.</summary>
    public Vector2? GetPositionOverHead(Character unit)
    {
        if (!unit.Appearance.HasModel || unit.Appearance.GetHpPosition() is var head && Vector3.Dot(ViewCamera.Transform.Forward, head - ViewCamera.Transform.Position) <= 0)
            return null;
        var (position, room) = (ToCanvas(head), canvas!.Rect.Size / 2);
        if (MathF.Abs(position.X) > room.X || MathF.Abs(position.Y) > room.Y) return null;
        return unit.Appearance.hpObject is { IsDestroyed: false, Object.ActiveSelf: true, Area: var bar } ? position with { Y = bar.Max.Y } : position;
    }

    /// <summary>
    /// Returns the horizontal position for an element of the panel, moved as little as necessary to keep the element completely inside the canvas.
    /// </summary>
    /// <param name="x">Wanted position of the element's middle, measured from the middle of the canvas, in canvas units.</param>
    /// <param name="room">Half the width of the element, in canvas units.</param>
    public float KeepInside(float x, float room) => Math.Clamp(x, room - canvas!.Rect.Width / 2, canvas.Rect.Width / 2 - room);

    /// <summary>
    /// Returns the position for an element of the panel, moved as little as necessary to keep the element inside the left, right and upper edges of the canvas.
    /// </summary>
    /// <param name="position">Wanted position of the element's middle, measured from the middle of the canvas, in canvas units.</param>
    /// <param name="room">Half the width and half the height of the element, in canvas units.</param>
    public Vector2 KeepInside(Vector2 position, Vector2 room) => new(KeepInside(position.X, room.X), MathF.Min(position.Y, canvas!.Rect.Height / 2 - room.Y));

    /// <summary>Returns the scale of an icon or text that is displayed at a point of the battlefield. Distant ones are smaller.</summary>
    /// <param name="distance">Distance from the camera at which the scale is 1, in world units.</param>
    public static float GetScale(Vector3 point, float distance = 10) => Tools.GetUICameraScaleFormDistance(ViewCamera, point, distance);
}
