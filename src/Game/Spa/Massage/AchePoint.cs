namespace Kelto.SpaScene;

/// <summary>
/// Marker on an aching point of the body. It follows the body. While the player massages the point, a warm stone is displayed below the pointer.
/// </summary>
public sealed class AchePoint : Component, IPointerDown, IPointerUp, IPointerClick
{
    const float ProgressPerUnit = 0.01f, FadeDuration = 0.5f;

    /// <summary>Images of the marker, one for each <see cref="AcheType"/>.</summary>
    [Authored] public Image[] signs = [];

    /// <summary>Stone below the pointer.</summary>
    [Authored] public Image dragPoint = null!;

    /// <summary>Icon that appears briefly when the massage of this point is complete.</summary>
    [Authored] public Image done = null!;

    [Authored] public Group markerGroup = null!;

    AchePointBoneRef definition = null!;
    Transform? refBone1, refBone2;
    Action finished = null!;
    Vector2 pressPos, lastPos;
    float maxLife, curLife;

    public bool isFinished { get; private set; }

    public bool isHolding { get; private set; }

    /// <summary>Offset of the stone from the center of the marker, in UI units.</summary>
    public Vector2 dragDir2 { get; private set; }

    public AcheType acheType => definition.acheType;

    public float reaction => definition.reaction;

    /// <summary>Progress of the massage, from 0 to 1.</summary>
    public float Progress => 1 - curLife / maxLife;

    Image Sign => signs[(int)acheType];

    Canvas Screen => Canvas.Above(Transform)!;

    /// <summary>Position of the pointer, in UI units.</summary>
    Vector2 Pointer => Input.Pointer / Screen.Root.Scale;

    public void Init(AchePointBoneRef i_place, Transform model, Action i_finished)
    {
        (definition, finished) = (i_place, i_finished);
        (refBone1, refBone2) = (model.Child(definition.refBone1), model.Child(definition.refBone2));
        (isFinished, isHolding) = (false, false);
        curLife = maxLife = acheType == AcheType.Pain ? 1 : definition.life;
        foreach (var sign in signs) sign.Object.ActiveSelf = sign == Sign;
        done.Object.ActiveSelf = false;
        Transform.LocalAngles = new Vector3(0, definition.aside, definition.angle);
        MoveToBody();
    }

    public void Show(bool isShown)
    {
        markerGroup.Alpha = isShown ? 1 : 0;
        markerGroup.Interactable = isShown;
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        pressPos = lastPos = Pointer;
        isHolding = !isFinished;
    }

    public void OnPointerUp(PointerEvent pointer) => isHolding = false;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (acheType == AcheType.Pain) Action_Pain();
    }

    /// <summary>Completes the massage of a <see cref="AcheType.Pain"/> point with one tap.</summary>
    public void Action_Pain() => AddProgress(1);

    /// <summary>Massages a <see cref="AcheType.Sore"/> point. Movement in any direction counts while the pointer is near the point.</summary>
    public void Action_Sore()
    {
        var offset = Pointer - pressPos;
        var distance = Vector2.Distance(Pointer, lastPos);
        lastPos = Pointer;
        dragDir2 = LimitLength(offset);
        if (offset.Length() < definition.size) AddProgress(distance * ProgressPerUnit);
    }

    /// <summary>Massages a <see cref="AcheType.Numb"/> point. Only movement along its direction counts.</summary>
    public void Action_Numb()
    {
        var (offset, movement) = (Rotate(Pointer - pressPos, -definition.angle), Rotate(Pointer - lastPos, -definition.angle));
        lastPos = Pointer;
        dragDir2 = Rotate(new Vector2(0, Math.Clamp(offset.Y, -definition.size, definition.size)), definition.angle);
        if (offset.Length() < definition.size) AddProgress(MathF.Abs(movement.Y) * ProgressPerUnit);
    }

    public static Vector2 Rotate(Vector2 vector, float degrees)
        => Vector2.Transform(vector, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));

    protected override void OnUpdate()
    {
        if (isFinished) return;
        if (isHolding && acheType == AcheType.Sore) Action_Sore();
        else if (isHolding && acheType == AcheType.Numb) Action_Numb();
        else if (!isHolding)
        {
            // The player has released the pointer too early: the progress of this point begins again at 0.
            (curLife, dragDir2) = (maxLife, Vector2.Zero);
            MoveToBody();
        }
        dragPoint.Rect.AnchoredPosition = Rotate(dragDir2, -definition.angle);
        dragPoint.Object.ActiveSelf = isHolding && acheType != AcheType.Pain;
        Sign.FillAmount = 1 - Progress;
    }

    Vector2 LimitLength(Vector2 offset) => offset.Length() > definition.size ? Vector2.Normalize(offset) * definition.size : offset;

    void AddProgress(float amount)
    {
        if (isFinished || (curLife -= amount) > 0) return;
        (curLife, isFinished, isHolding, dragDir2) = (0, true, false, Vector2.Zero);
        Sign.Object.ActiveSelf = dragPoint.Object.ActiveSelf = false;
        done.Object.ActiveSelf = true;
        done.Alpha = 1;
        done.FadeTo(0, FadeDuration).Then(() => Object.ActiveSelf = false);
        finished();
    }

    /// <summary>Moves the marker to the current position of the body.</summary>
    void MoveToBody()
    {
        if (refBone1 is null || refBone2 is null || Camera.Main is not { } eye) return;
        Transform.LocalPosition = Tools.WorldToScreenPoint(eye, Screen.ViewCamera, (RectTransform)Transform.Parent!, Vector3.Lerp(refBone1.Position, refBone2.Position, definition.offset));
    }
}
