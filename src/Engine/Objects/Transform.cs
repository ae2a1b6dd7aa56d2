namespace Engine;

/// <summary>Parent, position, rotation and scale of an object. The coordinates are left-handed: y points up, z forward.</summary>
public class Transform : EngineObject
{
    readonly List<Transform> children = [];
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 world;
    bool worldIsKnown;
    int version;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    /// <summary>
    /// Increases whenever position, rotation or scale in the world may have changed. Code that caches results calculated from them can detect a change in this
    /// way.
    /// </summary>
    public int Version
    {
        get
        {
            _ = World;
            return version;
        }
    }

    /// <summary>Increases whenever any object's position, rotation or scale in the world may have changed.</summary>
    internal static int GlobalVersion { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;
            localPosition = value;
            Invalidate();
        }
    }

    /// <summary>
    /// The position as content defines it. For a rectangle, this is the distance from its anchors, which does not depend on the size of the screen.
    /// </summary>
    internal virtual Vector3 Offset
    {
        get => LocalPosition;
        set => LocalPosition = value;
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            Invalidate();
        }
    }

    /// <summary>Rotation in degrees, from 0 to 360. The object turns around z first, then x, then y.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    public Vector3 WorldAngles
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>Scale in the world. It is approximate if a parent is both rotated and scaled unevenly.</summary>
    public Vector3 WorldScale => Parent is null ? localScale : Parent.WorldScale * localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Direction in which the object faces. Setting it turns the object; a zero vector changes nothing.</summary>
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set
        {
            if (value != Vector3.Zero) Rotation = Angles.LookRotation(value);
        }
    }

    /// <summary>Matrix that converts a point from this object's coordinates to world coordinates.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (worldIsKnown) return world;
            world = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            world.Translation = LocalPosition;
            if (Parent is not null) world *= Parent.World;
            worldIsKnown = true;
            return world;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    /// <summary>Converts a direction to world coordinates. Its length stays the same.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public void LookAt(Vector3 target) => Forward = target - Position;

    /// <summary>Rotates the object around its own axes.</summary>
    public void Turn(Vector3 angles) => LocalRotation *= Angles.ToRotation(angles);

    public void TurnAround(Vector3 point, Vector3 axis, float degrees)
    {
        var rotation = Angles.AroundAxis(axis, degrees);
        Position = point + Vector3.Transform(Position - point, rotation);
        Rotation = rotation * Rotation;
    }

    /// <summary>Makes the object the last child of another object. If the parent is null, it becomes a root object of the active scene.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (Parent == parent && (parent is not null || Object.Scene is not null)) return;
        if (parent is not null && parent.IsBelow(this)) throw new ArgumentException($"{parent} cannot be the parent of {this}, because it is one of its descendants.");
        Move(parent, parent is null ? Scenes.Active : parent.Object.Scene, keepWorld);
    }

    /// <summary>Makes the object a child of another one. If the parent is null, it becomes a root object of the scene.</summary>
    internal void Move(Transform? parent, Scene? scene, bool keepWorld)
    {
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Detach();
        Object.Scene?.RemoveRoot(Object);
        Parent = parent;
        parent?.children.Add(this);
        Object.EnterScene(scene);
        if (parent is null) scene!.AddRoot(Object);
        ParentChanged();

        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent is null ? scale : scale.DividedBy(parent.WorldScale);
        }
        parent?.ChildrenChanged();
        Object.SyncActive();
    }

    /// <summary>Position among the siblings. Layouts and the drawing order follow it. A value that is too large moves the object to the end.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? Object.Scene?.IndexOf(Object) ?? 0;
        set
        {
            if (Parent is null)
            {
                Object.Scene?.Reorder(Object, value);
                return;
            }
            value = Math.Clamp(value, 0, Parent.children.Count - 1);
            if (Parent.children[value] == this) return;
            Parent.children.Remove(this);
            Parent.children.Insert(value, this);
            Parent.ChildrenChanged();
        }
    }

    public void MoveToFirst() => SiblingIndex = 0;

    public void MoveToLast() => SiblingIndex = int.MaxValue;

    public bool IsBelow(Transform ancestor)
    {
        for (var t = this; t is not null; t = t.Parent)
            if (ReferenceEquals(t, ancestor)) return true;
        return false;
    }

    /// <summary>Returns a child by its name, or by a path such as "A/B". Null if it does not exist. Also finds inactive objects.</summary>
    public Transform? Child(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path.AsSpan() : path.AsSpan(0, slash);
        foreach (var child in children)
        {
            if (!name.SequenceEqual(child.Object.Name)) continue;
            if (slash < 0) return child;
            if (child.Child(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    internal void Detach()
    {
        if (Parent is not { } parent) return;
        Parent = null;
        parent.children.Remove(this);
        parent.ChildrenChanged();
    }

    internal virtual void TakePlacement(Transform other)
    {
        LocalPosition = other.LocalPosition;
        LocalRotation = other.LocalRotation;
        LocalScale = other.LocalScale;
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>
    /// Marks the world position of this object and its children as unknown, so that it is calculated again when it is next needed. Does nothing if the position
    /// is already unknown, because the positions of the children are then unknown, too.
    /// </summary>
    internal void Invalidate()
    {
        if (!worldIsKnown) return;
        worldIsKnown = false;
        version++;
        GlobalVersion++;
        foreach (var child in children) child.Invalidate();
    }

    internal virtual void ParentChanged() => Invalidate();

    void ChildrenChanged()
    {
        if (this is RectTransform) Canvas.MarkChanged(this);
    }
}
