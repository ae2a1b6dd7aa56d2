using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>Fades out the furniture in front of a character, and all other characters, until <see cref="SetBack"/>.</summary>
public sealed class TemporaryTransparentReplacer : Component
{
    /// <summary>Size of the box that moves from the camera to the character to find furniture in between, in world units.</summary>
    static readonly Vector3 boxSize = new(1, 1.6f, 1);

    /// <summary>Furniture closer to the character than this stays visible, in world units.</summary>
    const float MinDistance = 0.5f;

    /// <summary>Shader of the objects while they fade out.</summary>
    [Authored] public Shader transparentShader = null!;

    readonly Dictionary<ModelRenderer, List<Material>> faded = [];

    /// <summary>Renderers without a mesh, such as steam. They are hidden immediately.</summary>
    readonly List<Renderer> hidden = [];

    /// <summary>Characters to hide. Each frame, objects that they have just picked up are hidden, too.</summary>
    List<DormCharacter> others = [];
    Tween? fading;

    /// <summary>Finds the objects between the camera and the character.</summary>
    /// <param name="goal">Position that the camera is moving to; null if it does not move.</param>
    public void DetectCameraToCharacter(Camera setCamera, DormCharacter setChar, Vector3? goal = null)
    {
        SetBack();
        var oldPosition = setCamera.Transform.Position;
        foreach (var target in FindBetween(oldPosition, setChar).Union(FindBetween(goal ?? oldPosition, setChar))) Replace(target);
        var interaction = Core.GetSystem<InteractSystem>()!;
        others = interaction.GetOthers(setChar);
        foreach (var quilt in interaction.interactableList.SelectMany(static furniture => furniture.Object.GetAllBelow<Quilt>())) Replace(quilt.Object);
        Material.Globals.Set("_DormObjectAlpha", 1);
    }

    public void StartChange(float duration)
        => fading = Tweens.Value(1, 0, duration, static alpha => Material.Globals.Set("_DormObjectAlpha", alpha)).For(this);

    /// <summary>Shows all objects again.</summary>
    public void SetBack()
    {
        fading?.Stop();
        others = [];
        foreach (var (shape, material) in faded) shape.SharedMaterials = material;
        foreach (var target in hidden) target.Enabled = true;
        faded.Clear();
        hidden.Clear();
    }

    protected override void OnLateUpdate()
    {
        foreach (var other in others) Replace(other.Object);
    }

    static IEnumerable<SceneObject> FindBetween(Vector3 eye, DormCharacter character)
    {
        var start = eye with { Y = boxSize.Y / 2 };
        var path = character.Transform.Position with { Y = start.Y } - start;
        return Physics.SweepBox(start, boxSize, Angles.LookRotation(path), path, path.Length() - MinDistance, Layers.GetMask("MovableObject1")).Select(static hit => hit.Object);
    }

    void Replace(SceneObject target)
    {
        foreach (var renderer in target.GetAllBelow<Renderer>().Where(static renderer => renderer.Enabled))
        {
            if (renderer is ModelRenderer shape)
            {
                if (faded.TryAdd(shape, shape.SharedMaterials)) shape.SharedMaterials = shape.SharedMaterials.ConvertAll(CreateFading);
            }
            else
            {
                hidden.Add(renderer);
                renderer.Enabled = false;
            }
        }
    }

    Material CreateFading(Material material)
    {
        var copy = material.Copy();
        copy.Shader = transparentShader;
        return copy;
    }
}
