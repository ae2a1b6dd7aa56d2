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
    protected float oriCylinderRadius;

    /// <summary>Size of the last box. The height does not count.</summary>
    Vector3 boxSize;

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
        if (!target.Exists()) return;
        if (hadCollider) Replace(oriColliderType, oriCenter, oriBoxSize, oriCylinderRadius);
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
        (oriColliderType, oriCenter, oriBoxSize, oriCylinderRadius) = (ColliderDropdown.Box, default, boxSize = new Vector3(1, 0, 1), 0.5f);
        hadCollider = targetCollider is not null;
        if (targetCollider is CylinderBattleCollider) oriColliderType = ColliderDropdown.Cylinder;
        (oriCenter, oriBoxSize, oriCylinderRadius) = Measure();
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
        if (!target.Exists()) return;
        var (center, size, radius) = Measure();
        Replace((ColliderDropdown)value, center, size, radius);
        Refresh();
    }

    /// <summary>
    /// Returns the centre of the collider, and its size as a box and as a cylinder. The size of the other type contains the whole collider. Without a collider,
    /// returns the values for a new one.
    /// </summary>
    (Vector3 Center, Vector3 Size, float Radius) Measure()
    {
        if (targetCollider.OrNull() is BoxBattleCollider box) return (box.center, boxSize = box.size, RadiusOf(box.size));
        if (targetCollider.OrNull() is not CylinderBattleCollider cylinder) return (oriCenter, oriBoxSize, oriCylinderRadius);
        // If the author has only tried a cylinder, a long box gets its old shape back.
        if (cylinder.radius != RadiusOf(boxSize)) boxSize = new Vector3(2 * cylinder.radius, 0, 2 * cylinder.radius);
        return (cylinder.center, boxSize with { Y = cylinder.height }, cylinder.radius);

        static float RadiusOf(Vector3 size) => MathF.Max(size.X, size.Z) / 2;
    }

    /// <summary>Replaces the collider with a new one, which can have another type. If units could stand on the object, they still can.</summary>
    /// <param name="size">Size of a new box. Its height also applies to a new cylinder.</param>
    void Replace(ColliderDropdown type, Vector3 center, Vector3 size, float radius)
    {
        var isHeightObject = targetCollider.OrNull() is IHeightDifferenceObject;
        targetCollider.OrNull()?.DestroyNow();
        if (type == ColliderDropdown.Cylinder)
        {
            var cylinder = isHeightObject ? target!.Add<CylinderHDO>() : target!.Add<CylinderBattleCollider>();
            (cylinder.center, cylinder.radius, cylinder.height) = (center, radius, size.Y);
            targetCollider = cylinder;
        }
        else
        {
            var box = isHeightObject ? target!.Add<BoxHDO>() : target!.Add<BoxBattleCollider>();
            (box.center, box.size) = (center, size);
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
