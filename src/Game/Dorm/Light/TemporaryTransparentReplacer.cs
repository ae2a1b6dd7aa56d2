using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>Clears the view of somebody: furniture before her and all the others fade, until they are given back.</summary>
public sealed class TemporaryTransparentReplacer : Component
{
    /// <summary>How wide and high the view has to be, and how near to her it may be closed.</summary>
    static readonly Vector3 gap = new(1, 1.6f, 1);
    const float Near = 0.5f;

    /// <summary>What things wear while they fade.</summary>
    [Authored] public Shader transparentShader = null!;

    readonly Dictionary<ModelRenderer, List<Material>> faded = [];

    /// <summary>What is no shape, such as steam. It goes at once.</summary>
    readonly List<Renderer> hidden = [];

    /// <summary>They go on with what they do, and what they take in hand is not to be seen either.</summary>
    List<DormCharacter> others = [];
    Tween? fading;

    /// <summary>Finds what is to fade, from where the camera is now.</summary>
    /// <param name="goal">To where it is on its way.</param>
    public void DetectCameraToCharacter(Camera setCamera, DormCharacter setChar, Vector3? goal = null)
    {
        SetBack();
        var now = setCamera.Transform.Position;
        foreach (var thing in FindBetween(now, setChar).Union(FindBetween(goal ?? now, setChar))) Take(thing);
        var room = Core.GetSystem<InteractSystem>()!;
        others = room.GetOthers(setChar);
        foreach (var quilt in room.interactableList.SelectMany(static piece => piece.Object.GetAllBelow<Quilt>())) Take(quilt.Object);
        Material.Globals.Set("_DormObjectAlpha", 1);
    }

    public void StartChange(float duration)
        => fading = Tweens.Value(1, 0, duration, static alpha => Material.Globals.Set("_DormObjectAlpha", alpha)).For(this);

    /// <summary>All is seen again.</summary>
    public void SetBack()
    {
        fading?.Stop();
        others = [];
        foreach (var (shape, worn) in faded) shape.SharedMaterials = worn;
        foreach (var thing in hidden) thing.Enabled = true;
        faded.Clear();
        hidden.Clear();
    }

    protected override void OnLateUpdate()
    {
        foreach (var other in others) Take(other.Object);
    }

    static IEnumerable<SceneObject> FindBetween(Vector3 eye, DormCharacter her)
    {
        var from = eye with { Y = gap.Y / 2 };
        var way = her.Transform.Position with { Y = from.Y } - from;
        return Physics.SweepBox(from, gap, Angles.Looking(way), way, way.Length() - Near, Layers.GetMask("MovableObject1")).Select(static hit => hit.Object);
    }

    void Take(SceneObject thing)
    {
        foreach (var renderer in thing.GetAllBelow<Renderer>().Where(static renderer => renderer.Enabled))
        {
            if (renderer is ModelRenderer shape)
            {
                if (faded.TryAdd(shape, shape.SharedMaterials)) shape.SharedMaterials = shape.SharedMaterials.ConvertAll(Fading);
            }
            else
            {
                hidden.Add(renderer);
                renderer.Enabled = false;
            }
        }
    }

    Material Fading(Material worn)
    {
        var own = worn.Copy();
        own.Shader = transparentShader;
        return own;
    }
}
