/*
 * Swaps the mesh and material of a resident's body for those of the bathrobe while an animation
 * state lasts. Entering the state starts the load, Change then swaps them and stores the undo step
 * in a delegate, and leaving the state runs that delegate.
 */
using Kelto.SpaScene;

namespace Kelto.DormScene.Items;

/// <summary>Lets her wear her bathrobe while she is in a movement, whatever else she has on at home.</summary>
public sealed class Bathing : StateBehaviour
{
    readonly Latest newest = new();
    Action dress = static () => { };

    protected override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        if (animator.Transform.Parent?.Object.Get<DormCharacter>() is not { } her) return;
        newest.Take(new CharacterFactory().LoadCharacterCompleteAsset(SpaBench.BathrobeOf(her.CharacterPresetID)), robe => Change(her.Model, robe)).Forget();
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer)
    {
        newest.Drop();
        dress();
        // Without this reset, a later exit whose robe was missing would run the old undo step
        // again.
        dress = static () => { };
    }

    void Change(CharacterModel model, AssetMenu.CharacterCompleteAssetMenu? robe)
    {
        if (robe?.baseAssetMenu?.basePrefab?.Child("Root/Body")?.Get<SkinnedMeshRenderer>() is not { } worn || model.BodyRenderer is not SkinnedMeshRenderer body) return;
        // Must be read before the swap, because the undo step below writes these two values back.
        var (mesh, cloth) = (body.Mesh, body.Material);
        (body.Mesh, body.Material) = (worn.Mesh, (robe.bodyMat ?? worn.SharedMaterial)!.Copy());
        model.TransparentRenderer?.Enabled = false;
        dress = () =>
        {
            (body.Mesh, body.Material) = (mesh, cloth);
            model.TransparentRenderer?.Enabled = true;
        };
    }
}
