using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>The buttons about the piece in hand. They go with it, and stay on the screen where it leaves it.</summary>
public sealed class ModifyBar : Component
{
    /// <summary>Where the way into storage is, seen from the piece: below it where it cannot be turned.</summary>
    static readonly Vector2 storeBeside = new(-100, -100), storeBelow = new(0, -140);

    /// <summary>How much of the screen the buttons take about the piece: left and below, right and above.</summary>
    static readonly Vector2 roomBefore = new(210, 234), roomBeyond = new(210, 66);

    const float DimAlpha = 0.3f, ShakeWidth = 6, ShakeSeconds = 0.2f;

    [Authored] public SceneObject bar = null!;
    [Authored] public Image crescent = null!;
    [Authored] public Sprite spriteFits = null!, spriteNo = null!;
    [Authored] public Button confirmBtn = null!, cancelBtn = null!, removeBtn = null!, rotateBtn = null!;

    /// <summary>Stands above the piece.</summary>
    [Authored(Optional = true)] public SceneObject? tip;

    /// <summary>The signs of what may not be possible, and the jade ground of the confirmation where that is.</summary>
    [Authored] public Image confirmIcon = null!, cancelIcon = null!;
    [Authored] public SceneObject confirmGround = null!;

    /// <summary>Whether a new piece can be given up here. Elsewhere it goes into storage.</summary>
    [Authored] public bool cancelsNew;

    /// <summary>What the buttons do; the first only with a piece that fits.</summary>
    public Action Confirmed = static () => Placement.ModifyComfirm(), Cancelled = static () => Placement.ModifyCancel(), Stored = static () => Placement.ModifyRemove();

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    protected override void OnCreated()
    {
        confirmBtn.Clicked = Confirm;
        cancelBtn.Clicked = () => Cancelled();
        removeBtn.Clicked = () => Stored();
        rotateBtn.Clicked = static () => Placement.ModifyRotate();
        bar.ActiveSelf = false;
    }

    /// <summary>After the piece has moved.</summary>
    protected override void OnLateUpdate()
    {
        // The room may still be being set up.
        bar.ActiveSelf = Core.GetSystem<PlacementSystem>()?.HeldItem is not null;
        tip?.ActiveSelf = bar.ActiveSelf;
        if (!bar.ActiveSelf) return;
        var fits = Placement.CurrentFitStatus == FitStatus.Fits;
        crescent.Sprite = fits ? spriteFits : spriteNo;
        (confirmGround.ActiveSelf, confirmIcon.Alpha) = (fits, fits ? 1 : DimAlpha);
        cancelBtn.Interactable = cancelsNew || Placement.IsItemNeedsBackup;
        cancelIcon.Alpha = cancelBtn.Interactable ? 1 : DimAlpha;
        rotateBtn.Object.ActiveSelf = Placement.IsCurrentItemGrounded;
        removeBtn.Rect.AnchoredPosition = Placement.IsCurrentItemGrounded ? storeBeside : storeBelow;
        Follow(bar.Rect, Placement.ModifyUIPosition(), roomBefore, roomBeyond);
        if (tip is not null)
            Follow(tip.Rect, TopOf(Placement.HeldItem!), tip.Rect.Size * tip.Rect.Pivot, tip.Rect.Size * (Vector2.One - tip.Rect.Pivot));
    }

    static Vector3 TopOf(Item item)
    {
        var box = item.Get<BoxCollider>()!;
        return item.Transform.Position + new Vector3(0, box.Center.Y + box.Size.Y / 2, 0);
    }

    void Follow(RectTransform rect, Vector3 point, Vector2 before, Vector2 beyond)
    {
        var (place, screen) = (Rooms.WorldToScreenPoint(point), ((RectTransform)Transform).Rect);
        rect.AnchoredPosition = Vector2.Clamp(new Vector2(place.X, place.Y), screen.Min + before, screen.Max - beyond);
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
        crescent.Transform.Shake(ShakeSeconds, new Vector3(ShakeWidth, 0, 0), askew: 0, jolts: 20);
        GameManager.GetInstance()!.OpenSystemRemindUI(Explain(Placement.CurrentFitStatus));
    }

    static string Explain(FitStatus status) => status switch
    {
        FitStatus.OutOfBounds => "這裡超出房間了。",
        FitStatus.NotProperLayer => "底下的傢俱撐不住它。",
        FitStatus.NotEqualHeight or FitStatus.NotSameBaseObj => "這裡放不穩。",
        _ => "這裡已經有東西了。",
    };
}
