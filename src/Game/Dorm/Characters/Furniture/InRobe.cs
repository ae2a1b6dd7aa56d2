using Kelto.SpaScene;

namespace Kelto.DormScene.Items;

/// <summary>Lets her wear her bathrobe while she is in a movement, in a tub or in bed, whatever else she has on at home.</summary>
public sealed class InRobe : StateBehaviour
{
    /// <summary>Seconds until she has changed. Under a quilt nobody sees it.</summary>
    [Authored] public float after;

    readonly Latest newest = new();
    Action dress = static () => { };

    protected override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        if (animator.Transform.Parent?.Object.Get<DormCharacter>() is not { } her) return;
        newest.Take(Fetch(her), robe => Change(her.Model, robe)).Forget();
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer)
    {
        newest.Drop();
        dress();
        dress = static () => { };
    }

    async Task<AssetMenu.CharacterCompleteAssetMenu?> Fetch(DormCharacter her)
    {
        var robe = new CharacterFactory().LoadCharacterCompleteAsset(CharacterFactory.BathrobeOf(her.CharacterPresetID));
        await MainThread.Delay(after);
        return await robe;
    }

    /// <summary>Only the shape: what is painted on her is the same in all that she wears.</summary>
    void Change(CharacterModel model, AssetMenu.CharacterCompleteAssetMenu? robe)
    {
        if (robe?.baseAssetMenu?.basePrefab?.Child("Root/Body")?.Get<SkinnedMeshRenderer>() is not { } worn || model.BodyRenderer is not SkinnedMeshRenderer body)
            return;
        var clothes = body.Mesh;
        body.Mesh = worn.Mesh;
        model.TransparentRenderer?.Enabled = false;
        dress = () =>
        {
            body.Mesh = clothes;
            model.TransparentRenderer?.Enabled = true;
        };
    }
}
