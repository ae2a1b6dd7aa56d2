using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>Buttons for the furniture being moved. They follow it, but stay inside the screen.</summary>
public sealed class ModifyBar : Component
{
    /// <summary>
    /// Position of the button that moves the furniture to storage, if a rotate button is next to it. It is measured from the furniture, in UI units.
    /// </summary>
    static readonly Vector2 storeNextToRotate = new(-100, -100);

    /// <summary>
    /// Position of the button that moves the furniture to storage, if the furniture cannot be rotated. It is measured from the furniture, in UI units.
    /// </summary>
    static readonly Vector2 storeAlone = new(0, -140);

    /// <summary>Space that the buttons need to the left of the furniture and below it, in UI units.</summary>
    static readonly Vector2 spaceLeftBelow = new(210, 234);

    /// <summary>Space that the buttons need to the right of the furniture and above it, in UI units.</summary>
    static readonly Vector2 spaceRightAbove = new(210, 66);

    const float DimAlpha = 0.3f, ShakeWidth = 6, ShakeSeconds = 0.2f;

    [Authored] public SceneObject bar = null!;
    [Authored] public Image crescent = null!;
    [Authored] public Sprite spriteFits = null!, spriteBlocked = null!;
    [Authored] public Button confirmBtn = null!, cancelBtn = null!, removeBtn = null!, rotateBtn = null!;

    /// <summary>Text above the furniture that the player is moving.</summary>
    [Authored(Optional = true)] public SceneObject? tip;

    /// <summary>Icons that are dimmed while their buttons have no effect.</summary>
    [Authored] public Image confirmIcon = null!, cancelIcon = null!;

    /// <summary>Green background of the confirm button. It is only visible while the furniture fits.</summary>
    [Authored] public SceneObject confirmGround = null!;

    /// <summary>
    /// True if the cancel button also works for furniture that was not in the room before. False if the player must move it to storage instead.
    /// </summary>
    [Authored] public bool cancelsNew;

    /// <summary>Runs when the player taps the confirm button, but only if the furniture fits at its position.</summary>
    public Action Confirmed = static () => Placement.ModifyComfirm();

    /// <summary>Runs when the player taps the cancel button.</summary>
    public Action Cancelled = static () => Placement.ModifyCancel();

    /// <summary>Runs when the player taps the storage button.</summary>
    public Action Stored = static () => Placement.ModifyRemove();

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    protected override void OnCreated()
    {
        confirmBtn.Clicked = Confirm;
        cancelBtn.Clicked = () => Cancelled();
        removeBtn.Clicked = () => Stored();
        rotateBtn.Clicked = static () => Placement.ModifyRotate();
        bar.ActiveSelf = false;
    }

    /// <summary>Moves the buttons after the furniture has moved in this frame, so that they follow it without a delay.</summary>
    protected override void OnLateUpdate()
    {
        // Also hide the buttons while the scene is still loading, because PlacementSystem does not exist then.
        bar.ActiveSelf = Core.GetSystem<PlacementSystem>()?.MovingItem is not null;
        tip?.ActiveSelf = bar.ActiveSelf;
        if (!bar.ActiveSelf) return;
        var canConfirm = Placement.CurrentFitStatus == FitStatus.Fits;
        crescent.Sprite = canConfirm ? spriteFits : spriteBlocked;
        (confirmGround.ActiveSelf, confirmIcon.Alpha) = (canConfirm, canConfirm ? 1 : DimAlpha);
        cancelBtn.Interactable = cancelsNew || Placement.IsItemNeedsBackup;
        cancelIcon.Alpha = cancelBtn.Interactable ? 1 : DimAlpha;
        rotateBtn.Object.ActiveSelf = Placement.IsCurrentItemGrounded;
        removeBtn.Rect.AnchoredPosition = Placement.IsCurrentItemGrounded ? storeNextToRotate : storeAlone;
        MoveInsideScreen(bar.Rect, Placement.ModifyUIPosition(), spaceLeftBelow, spaceRightAbove);
        if (tip is not null)
            MoveInsideScreen(tip.Rect, TopOf(Placement.MovingItem!), tip.Rect.Size * tip.Rect.Pivot, tip.Rect.Size * (Vector2.One - tip.Rect.Pivot));
    }

    static Vector3 TopOf(Item item)
    {
        var box = item.Get<BoxCollider>()!;
        return item.Transform.Position + new Vector3(0, box.Center.Y + box.Size.Y / 2, 0);
    }

    void MoveInsideScreen(RectTransform rect, Vector3 point, Vector2 spaceBefore, Vector2 spaceAfter)
    {
        var (position, screen) = (Rooms.WorldToScreenPoint(point), ((RectTransform)Transform).Rect);
        rect.AnchoredPosition = Vector2.Clamp(new Vector2(position.X, position.Y), screen.Min + spaceBefore, screen.Max - spaceAfter);
    }

    void Confirm()
    {
        if (Placement.CurrentFitStatus == FitStatus.Fits)
        {
            Confirmed();
            return;
        }
        AudioController.Instance?.PlaySE("error").Forget();
        Tweens.Complete(crescent.Transform);
        crescent.Transform.Shake(ShakeSeconds, new Vector3(ShakeWidth, 0, 0), maxDeviation: 0, frequency: 20);
        GameManager.GetInstance()!.OpenSystemRemindUI(GetReason(Placement.CurrentFitStatus));
    }

    static string GetReason(FitStatus status) => status switch
    {
        FitStatus.OutOfBounds => "這裡超出房間了。",
        FitStatus.NotProperLayer => "底下的傢俱撐不住它。",
        FitStatus.NotEqualHeight or FitStatus.NotSameBaseObj => "這裡放不穩。",
        _ => "這裡已經有東西了。",
    };
}
