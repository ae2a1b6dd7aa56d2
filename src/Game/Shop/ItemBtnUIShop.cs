namespace Kelto.ShopScene;

/// <summary>Button of a shop item, with its price below.</summary>
public sealed class ItemBtnUIShop : Component
{
    const int MaxNameLength = 8;
    const float SwingDegrees = 4, SwingSeconds = 0.5f;

    [Authored] public Image rarityImg = null!, icon = null!;
    [Authored] public Text nameText = null!;
    [Authored] public SceneObject maskObj = null!;

    /// <summary>The parts of the button that become transparent when the item is sold out.</summary>
    [Authored] public Group goods = null!;

    /// <summary>Background of the price: lacquer for real money, paper for everything else.</summary>
    [Authored] public Image tag = null!;
    [Authored] public Sprite paper = null!, lacquer = null!;
    [Authored] public InfoCostUI objCostList = null!;

    /// <summary>Badges for special offers, in the order of <see cref="ShopTabType"/>.</summary>
    [Authored] public SceneObject[] marks = [];

    Button Button => field ??= Get<Button>()!;

    public void SetBtn(ShopPreset row, IconInfo info, Action i_act)
    {
        var isSoldOut = User.ShopNetwork.HasBoughtMax(row);
        Button.Clicked = i_act;
        Button.Interactable = !isSoldOut;
        (rarityImg.Sprite, icon.Sprite) = (info.rarityBg, info.icon);
        icon.Object.ActiveSelf = info.icon.Exists();
        nameText.Value = row.name.Length > MaxNameLength ? $"{row.name[..MaxNameLength]}.." : row.name;
        foreach (var (index, badge) in marks.Index()) badge.ActiveSelf = !isSoldOut && row.tab == (ShopTabType)(index + 1);

        maskObj.ActiveSelf = isSoldOut;
        goods.Alpha = isSoldOut ? 0.4f : 1;
        tag.Object.ActiveSelf = !isSoldOut;
        tag.Sprite = Tools.IsCashItem(row.ID) ? lacquer : paper;
        objCostList.RefreshCost(row);
    }

    /// <summary>Lets the price tag swing for a moment when the button appears.</summary>
    protected override void OnEnabled()
    {
        Tweens.Stop(tag);
        Tweens.Value(1, 0, SwingSeconds, left => tag.Transform.LocalRotation = Angles.AroundAxis(Vector3.UnitZ, SwingDegrees * left * MathF.Sin(left * MathF.Tau * 2))).For(tag);
    }
}
