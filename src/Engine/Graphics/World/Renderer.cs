namespace Engine;

/// <summary>Which side of the scene's sprite masks is seen.</summary>
public enum MaskSide { Both, Inside, Outside }

/// <summary>Makes its object visible. Switching the component off hides it.</summary>
public abstract class Renderer : Component
{
    static readonly List<Renderer> running = [];

    bool hasOwnMaterial;

    /// <summary>The materials as others use them too. Each draws the whole shape, a later one over an earlier one.</summary>
    [Authored(Optional = true)] public List<Material> SharedMaterials { get; set; } = [];

    public Material? SharedMaterial
    {
        get => SharedMaterials.Count > 0 ? SharedMaterials[0] : null;
        set
        {
            SharedMaterials.Clear();
            if (value is not null) SharedMaterials.Add(value);
            hasOwnMaterial = false;
        }
    }

    /// <summary>The first material as a copy for this renderer alone, made when first asked for. Its name ends in "(Instance)".</summary>
    public Material? Material
    {
        get
        {
            if (hasOwnMaterial || SharedMaterial is not { } shared) return SharedMaterial;
            var own = shared.Copy();
            own.Name = shared.Name + " (Instance)";
            SharedMaterials[0] = own;
            hasOwnMaterial = true;
            return own;
        }
        set
        {
            SharedMaterial = value;
            hasOwnMaterial = value is not null;
        }
    }

    [Authored] public bool CastsShadows { get; set; } = true;

    [Authored] public bool ReceivesShadows { get; set; } = true;

    /// <summary>Translucent things are drawn by layer, then by order, then from far to near. See <see cref="SortingLayers"/>.</summary>
    [Authored] public string SortingLayer { get; set; } = "";

    [Authored] public int Order { get; set; }

    [Authored] public MaskSide MaskSide { get; set; }

    /// <summary>The box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    internal static List<Renderer> Running => running;

    /// <summary>Where something that stands at a point comes among all that is drawn.</summary>
    private protected Draw Place(View view, Vector3 at) => new()
    {
        SortingLayer = SortingLayers.Number(SortingLayer),
        Order = Order,
        Distance = view.DistanceTo(at),
        Mask = MaskSide == MaskSide.Both ? null : SpriteMask.MapFor(view),
        IsOutsideMask = MaskSide == MaskSide.Outside,
    };

    /// <summary>Adds what a view shows of it.</summary>
    internal virtual void Draw(View view, DrawList draws) { }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
