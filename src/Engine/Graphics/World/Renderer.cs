namespace Engine;

/// <summary>Whether a sprite is visible everywhere, only inside or only outside of the sprite masks.</summary>
public enum MaskSide { Both, Inside, Outside }

/// <summary>Base class of components that make their object visible. If the component is disabled, the object is invisible.</summary>
public abstract class Renderer : Component
{
    static readonly List<Renderer> running = [];

    bool hasOwnMaterial;

    /// <summary>The materials, which other renderers may share. Each material renders the whole shape again.</summary>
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

    /// <summary>The first material as a copy that only this renderer uses. It is created at the first access, and its name ends with "(Instance)".</summary>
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

    /// <summary>Transparent objects are rendered by sorting layer, then by order, then from far to near. See <see cref="SortingLayers"/>.</summary>
    [Authored] public string SortingLayer { get; set; } = "";

    [Authored] public int Order { get; set; }

    [Authored] public MaskSide MaskSide { get; set; }

    /// <summary>The box around the object, in world space.</summary>
    public abstract Bounds Bounds { get; }

    internal static List<Renderer> Running => running;

    /// <summary>Returns a draw call with the sort order and mask of this renderer.</summary>
    /// <param name="position">Position in the world that defines the distance from the camera.</param>
    private protected Draw CreateDraw(View view, Vector3 position) => new()
    {
        SortingLayer = SortingLayers.GetIndex(SortingLayer),
        Order = Order,
        Distance = view.DistanceTo(position),
        Mask = MaskSide == MaskSide.Both ? null : SpriteMask.GetTexture(view),
        IsOutsideMask = MaskSide == MaskSide.Outside,
    };

    /// <summary>Adds draw calls for everything that is visible in a view.</summary>
    internal virtual void Draw(View view, DrawList draws) { }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
