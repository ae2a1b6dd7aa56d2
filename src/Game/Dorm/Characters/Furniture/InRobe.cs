using Kelto.SpaScene;

namespace Kelto.DormScene.Items;

/// <summary>Shows the character in its bathrobe during an animation, for example in a bathtub or in bed.</summary>
public sealed class InRobe : StateBehaviour
{
    /// <summary>Delay until the clothes change, in seconds. The character should then be covered, for example by a quilt.</summary>
    [Authored] public float after;

    readonly LatestLoad latestRobe = new();
    Action changeClothes = static () => { };

    protected override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        if (animator.Transform.Parent?.Object.Get<DormCharacter>() is not { } character) return;
        latestRobe.Run(LoadRobe(character), robe => Change(character.Model, robe)).Forget();
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer)
    {
        latestRobe.Cancel();
        changeClothes();
        changeClothes = static () => { };
    }

    async Task<AssetMenu.CharacterCompleteAssetMenu?> LoadRobe(DormCharacter character)
    {
        var robe = new CharacterFactory().LoadCharacterCompleteAsset(CharacterFactory.GetBathrobeAsset(character.CharacterPresetID));
        await MainThread.Delay(after);
        return await robe;
    }

    /// <summary>Changes the clothes of the model. Only the mesh is replaced, because all clothes of a character share a texture.</summary>
    void Change(CharacterModel model, AssetMenu.CharacterCompleteAssetMenu? robe)
    {
        if (robe?.baseAssetMenu?.basePrefab?.Child("Root/Body")?.Get<SkinnedMeshRenderer>() is not { } worn || model.BodyRenderer is not SkinnedMeshRenderer body)
            return;
        var clothes = body.Mesh;
        body.Mesh = worn.Mesh;
        model.TransparentRenderer?.Enabled = false;
        changeClothes = () =>
        {
            body.Mesh = clothes;
            model.TransparentRenderer?.Enabled = true;
        };
    }
}
