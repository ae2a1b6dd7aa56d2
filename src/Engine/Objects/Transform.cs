namespace Engine;

/// <summary>Where an object is: below which parent, and how moved, turned and scaled there. Left-handed, y up, z forward.</summary>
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

    /// <summary>Grows whenever the placement in the world changes, so that others can keep what they computed from it.</summary>
    public int Version
    {
        get
        {
            _ = World;
            return version;
        }
    }

    /// <summary>Grows whenever anything at all changes its place in the world.</summary>
    internal static int Moves { get; private set; }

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

    /// <summary>The place as it was laid down: of a rectangle the way from its anchors, which stays the same when the screen changes.</summary>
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

    /// <summary>Degrees from 0 to 360; turned about z, then x, then y.</summary>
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

    /// <summary>The scale in the world, as near as one can say it below turned and unevenly scaled parents.</summary>
    public Vector3 WorldScale => Parent is null ? localScale : Parent.WorldScale * localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Setting it turns the object to look that way; a zero vector changes nothing.</summary>
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set
        {
            if (value != Vector3.Zero) Rotation = Angles.Looking(value);
        }
    }

    /// <summary>From this object's space to the world's.</summary>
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

    /// <summary>Turns a direction into the world, its length kept.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public void LookAt(Vector3 target) => Forward = target - Position;

    /// <summary>Turns about the object's own axes.</summary>
    public void Turn(Vector3 angles) => LocalRotation *= Angles.ToRotation(angles);

    public void TurnAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Angles.About(axis, degrees);
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = turn * Rotation;
    }

    /// <summary>Moves the object below another, or to the top of the active scene, as the last child.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (Parent == parent && (parent is not null || Object.Scene is not null)) return;
        if (parent is not null && parent.IsBelow(this)) throw new ArgumentException($"{parent} lies below {this}.");
        Move(parent, parent is null ? Scenes.Active : parent.Object.Scene, keepWorld);
    }

    /// <summary>Below a parent, or else to the top of a scene.</summary>
    internal void Move(Transform? parent, Scene? scene, bool keepWorld)
    {
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Detach();
        Object.Scene?.Forget(Object);
        Parent = parent;
        parent?.children.Add(this);
        Object.EnterScene(scene);
        if (parent is null) scene!.Keep(Object);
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

    /// <summary>The place among the siblings, which is also the order of layout and drawing. Beyond the end means last.</summary>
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

    /// <summary>Below this object by name or by a path "A/B", inactive ones included.</summary>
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

    /// <summary>Forgets the placement in the world, here and below. What is below an unknown placement is unknown already.</summary>
    internal void Invalidate()
    {
        if (!worldIsKnown) return;
        worldIsKnown = false;
        version++;
        Moves++;
        foreach (var child in children) child.Invalidate();
    }

    internal virtual void ParentChanged() => Invalidate();

    void ChildrenChanged()
    {
        if (this is RectTransform) Canvas.MarkChanged(this);
    }
}
