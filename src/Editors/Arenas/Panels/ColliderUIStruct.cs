namespace RTE.BattleSceneEditor;

/// <summary>
/// Base class for panels that change the battle collider of an object: its type, its centre and its horizontal size. The height is not changed here.
/// </summary>
public abstract class ColliderUIStruct : BSEditorUIStruct
{
    public enum ColliderDropdown { Box, Cylinder }

    /// <summary>Minimum and maximum size of a collider, in metres. Units could not stand on a smaller one.</summary>
    const float LeastMetres = 0.1f;

    const float MostMetres = 100;

    readonly Dropdown colliderTypeDropdown;
    readonly InputField centerXIF, centerZIF;
    readonly SceneObject boxGameObject;
    readonly InputField boxSizeXIF, boxSizeZIF;
    readonly SceneObject cylinderGameObject;
    readonly InputField cylinderRadiusIF;
    protected BattleCollider? targetCollider;
    protected ColliderDropdown oriColliderType;
    protected Vector3 oriCenter, oriBoxSize;
    protected float oriCylinderRadius, oriCylinderHeight;

    /// <summary>
    /// True if the object already had a collider when it was selected. If it had none, <see cref="SetBack"/> removes the collider that the author has added.
    /// </summary>
    bool hadCollider;

    /// <param name="group">Path of the object that contains the input fields, with a slash at the end; empty for the root of the panel.</param>
    protected ColliderUIStruct(SceneObject setUIObject, string group) : base(setUIObject)
    {
        colliderTypeDropdown = Find<Dropdown>(group + "ColliderType/Dropdown");
        (centerXIF, centerZIF) = (Find<InputField>(group + "Center/X/InputField"), Find<InputField>(group + "Center/Z/InputField"));
        (boxGameObject, cylinderGameObject) = (gameObject.Child(group + "Box")!, gameObject.Child(group + "Cylinder")!);
        (boxSizeXIF, boxSizeZIF) = (Find<InputField>(group + "Box/Size/X/InputField"), Find<InputField>(group + "Box/Size/Z/InputField"));
        cylinderRadiusIF = Find<InputField>(group + "Cylinder/Radius/InputField");
    }

    public static int GetColliderTypeDropdownValue(BattleCollider? battleCollider) => battleCollider.OrNull() is CylinderBattleCollider ? 1 : 0;

    public virtual bool HasChanged() => target.OrNull()?.Get<BattleCollider>() switch
    {
        BoxBattleCollider box => !hadCollider || oriColliderType != ColliderDropdown.Box || box.center != oriCenter || box.size != oriBoxSize,
        CylinderBattleCollider cylinder => !hadCollider || oriColliderType != ColliderDropdown.Cylinder || cylinder.center != oriCenter || cylinder.radius != oriCylinderRadius,
        _ => hadCollider,
    };

    public override void SetBack()
    {
        if (target == null) return;
        if (hadCollider) Replace(oriColliderType, oriCylinderHeight);
        else
        {
            targetCollider.OrNull()?.DestroyNow();
            targetCollider = null;
        }
        Refresh();
    }

    protected override void SetupOtherInfo() => targetCollider = target!.Get<BattleCollider>();

    protected override void SaveOriData()
    {
        (oriColliderType, oriCenter, oriBoxSize, oriCylinderRadius, oriCylinderHeight) = (ColliderDropdown.Box, default, default, 0.5f, 0);
        hadCollider = targetCollider is not null;
        if (targetCollider is BoxBattleCollider box) (oriCenter, oriBoxSize, oriCylinderHeight) = (box.center, box.size, box.size.Y);
        else if (targetCollider is CylinderBattleCollider cylinder)
            (oriColliderType, oriCenter, oriCylinderRadius, oriCylinderHeight) = (ColliderDropdown.Cylinder, cylinder.center, cylinder.radius, cylinder.height);
    }

    protected override void ResetUI()
    {
        colliderTypeDropdown.Changed = null;
        foreach (var field in (InputField[])[centerXIF, centerZIF, boxSizeXIF, boxSizeZIF, cylinderRadiusIF]) field.Ended = null;
    }

    protected override void SetupUIDefaultValue()
    {
        colliderTypeDropdown.Value = GetColliderTypeDropdownValue(targetCollider);
        boxGameObject.ActiveSelf = targetCollider.OrNull() is BoxBattleCollider;
        cylinderGameObject.ActiveSelf = targetCollider.OrNull() is CylinderBattleCollider;
        if (targetCollider.OrNull() is BoxBattleCollider box)
        {
            ShowCenter(box.center);
            boxSizeXIF.SetQuietly(Say(box.size.X));
            boxSizeZIF.SetQuietly(Say(box.size.Z));
        }
        else if (targetCollider.OrNull() is CylinderBattleCollider cylinder)
        {
            ShowCenter(cylinder.center);
            cylinderRadiusIF.SetQuietly(Say(cylinder.radius));
        }
    }

    protected override void SetupUIListener()
    {
        colliderTypeDropdown.Changed = OnColliderTypeChange;
        Bind(centerXIF, "中心", -MostMetres, number => OnCenterIFChanged(number, 0));
        Bind(centerZIF, "中心", -MostMetres, number => OnCenterIFChanged(number, 2));
        Bind(boxSizeXIF, "大小", LeastMetres, number => OnBoxSizeIFChanged(number, 0));
        Bind(boxSizeZIF, "大小", LeastMetres, number => OnBoxSizeIFChanged(number, 2));
        Bind(cylinderRadiusIF, "半徑", LeastMetres, OnCylinderRadiusIFChanged);
    }

    /// <summary>Calls an action for each valid number that the author types into a field. After any other text, the field shows the old value again.</summary>
    void Bind(InputField field, string label, float least, Action<float> change)
    {
        var shown = field.Value;
        field.Ended = text =>
        {
            if (text == shown) return;
            if (TypedNumber.Read(text, label, least, MostMetres) is { } number) change(number);
            Refresh();
        };
    }

    void OnColliderTypeChange(int value)
    {
        if (target == null) return;
        var height = targetCollider.OrNull() switch
        {
            BoxBattleCollider box => box.size.Y,
            CylinderBattleCollider cylinder => cylinder.height,
            _ => oriCylinderHeight,
        };
        Replace((ColliderDropdown)value, height);
        Refresh();
    }

    /// <summary>Replaces the collider with a new one, which can have another type. If units could stand on the object, they still can.</summary>
    void Replace(ColliderDropdown type, float height)
    {
        var isHeightObject = targetCollider.OrNull() is IHeightDifferenceObject;
        targetCollider.OrNull()?.DestroyNow();
        if (type == ColliderDropdown.Cylinder)
        {
            var cylinder = isHeightObject ? target!.Add<CylinderHDO>() : target!.Add<CylinderBattleCollider>();
            (cylinder.center, cylinder.radius, cylinder.height) = (oriCenter, oriCylinderRadius, height);
            targetCollider = cylinder;
        }
        else
        {
            var box = isHeightObject ? target!.Add<BoxHDO>() : target!.Add<BoxBattleCollider>();
            (box.center, box.size) = (oriCenter, oriBoxSize with { Y = height });
            targetCollider = box;
        }
    }

    void OnCenterIFChanged(float number, int axis)
    {
        if (targetCollider.OrNull() is BoxBattleCollider box) box.center[axis] = number;
        else if (targetCollider.OrNull() is CylinderBattleCollider cylinder) cylinder.center[axis] = number;
    }

    void OnBoxSizeIFChanged(float number, int axis)
    {
        if (targetCollider.OrNull() is BoxBattleCollider box) box.size[axis] = number;
    }

    void OnCylinderRadiusIFChanged(float number)
    {
        if (targetCollider.OrNull() is CylinderBattleCollider cylinder) cylinder.radius = number;
    }

    void ShowCenter(Vector3 center)
    {
        centerXIF.SetQuietly(Say(center.X));
        centerZIF.SetQuietly(Say(center.Z));
    }
}
