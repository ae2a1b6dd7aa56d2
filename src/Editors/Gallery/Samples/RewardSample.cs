/*
 * Gives each icon a tap callback that places one shared label at the icon and shows it. ShowName
 * also registers how the label is hidden, and OnUpdate checks for that closing tap in each frame.
 */
namespace Kelto.Editors;

/// <summary>Shows the name of a reward when the player taps it. A tap outside of the name hides it.</summary>
public sealed class RewardSample : Component
{
    [Authored] public List<IconUI> icons = [];
    [Authored] public RectTransform label = null!;
    [Authored] public Text labelText = null!;

    GameUISystem ui = null!;

    protected override void OnStarted()
    {
        ui = Object.GetOrAdd<GameUISystem>();
        foreach (var icon in icons)
        {
            // Passes the icon's present sprites and quantity back unchanged; only the callback is
            // new.
            icon.SetInfo(icon.m_rarityBg.Sprite, icon.m_icon.Sprite, icon.m_quantityText.Value, place => ShowName(icon.Name, place));
            icon.Get<AutoHideUIEffect>()?.SetupUI([icon.Object.Child("Glow")!]);
        }
    }

    protected override void OnUpdate() => ui.ClickCloseDetection();

    void ShowName(string name, RectTransform icon)
    {
        labelText.Value = name;
        // The middle of the pivot line at the icon's top edge, converted to world space because
        // the label may have another parent.
        label.Position = icon.ToWorld(new Vector3(0, icon.Rect.Max.Y, 0));
        label.Object.ActiveSelf = true;
        ui.RegisterCloseDetect(Canvas.Above(label)?.ViewCamera, label, () => label.Object.ActiveSelf = false);
    }
}
