namespace RTE.BattleSceneEditor;

/// <summary>
/// Panel for an object on which units can stand, such as a rock. It changes the height and the collider of the object, and the pose of the units on it.
/// </summary>
public sealed class HeightDifferenceUIStruct : ColliderUIStruct
{
    readonly Dropdown heightDropdown, heightIdleDropdown;
    readonly int heightLevelZero = Layers.GetIndex("MovableObject0"), heightLevelOne = Layers.GetIndex("MovableObject1"), heightLevelTwo = Layers.GetIndex("MovableObject2");
    readonly string highStandBy = "HighStandBy", generalStandBy = "GeneralStandBy";
    int oriHeightLevel;
    string oriStandBy = "GeneralStandBy";

    public HeightDifferenceUIStruct(SceneObject setUIObject) : base(setUIObject, "ColliderSet/")
        => (heightDropdown, heightIdleDropdown) = (Find<Dropdown>("HDO/HeightSet/Dropdown"), Find<Dropdown>("HDO/HeightIdleSet/Dropdown"));

    public int LayerToHeightDropdownValue(int iLayer) => iLayer == heightLevelTwo ? 2 : iLayer == heightLevelOne ? 1 : 0;

    public int TagToHeightIdleDropdownValue(string sTag) => sTag == highStandBy ? 1 : 0;

    /// <summary>Sets the height of the collider, which begins at the bottom of the object.</summary>
    /// <param name="value">Height level from 0 to 2. Each level is 1 metre high.</param>
    public void SetColliderHeight(int value)
    {
        if (value is < 0 or > 2) value = 0;
        if (targetCollider.OrNull() is BoxBattleCollider box) (box.size.Y, box.center.Y) = (value, value * 0.5f);
        else if (targetCollider.OrNull() is CylinderBattleCollider cylinder) (cylinder.height, cylinder.center.Y) = (value, value * 0.5f);
    }

    public override bool HasChanged()
        => target.OrNull() is { } shown && (shown.Layer != oriHeightLevel || shown.Tag != oriStandBy || base.HasChanged());

    public override void SetBack()
    {
        if (target.OrNull() is { } shown) (shown.Layer, shown.Tag) = (oriHeightLevel, oriStandBy);
        base.SetBack();
    }

    protected override void SetupOtherInfo()
    {
        if (target!.Layer != heightLevelOne && target.Layer != heightLevelTwo) target.Layer = heightLevelZero;
        if (target.Tag != highStandBy) target.Tag = generalStandBy;
        base.SetupOtherInfo();
    }

    protected override void SaveOriData()
    {
        (oriHeightLevel, oriStandBy) = (target!.Layer, target.Tag);
        base.SaveOriData();
    }

    protected override void ResetUI()
    {
        base.ResetUI();
        heightDropdown.Changed = heightIdleDropdown.Changed = null;
    }

    protected override void SetupUIDefaultValue()
    {
        if (target.OrNull() is not { } shown) return;
        var level = heightDropdown.Value = LayerToHeightDropdownValue(shown.Layer);
        heightIdleDropdown.Value = TagToHeightIdleDropdownValue(shown.Tag);
        // Change the collider only if its top is not at the height level. A flat object can have its collider below the ground, which must stay there.
        if (targetCollider.OrNull() is { } solid && MathF.Abs(solid.GetHeight() - shown.Transform.Position.Y - level) > 0.001f)
            SetColliderHeight(level);
        base.SetupUIDefaultValue();
    }

    protected override void SetupUIListener()
    {
        base.SetupUIListener();
        heightDropdown.Changed = OnHeightValueChanged;
        heightIdleDropdown.Changed = OnHeightIdleValueChanged;
    }

    void OnHeightValueChanged(int value)
    {
        if (target.OrNull() is not { } shown) return;
        shown.Layer = value switch { 2 => heightLevelTwo, 1 => heightLevelOne, _ => heightLevelZero };
        SetColliderHeight(value);
    }

    void OnHeightIdleValueChanged(int value)
    {
        if (target.OrNull() is { } shown) shown.Tag = value == 1 ? highStandBy : generalStandBy;
    }
}
