/*
 * Loads a unit's model on request, places it at a random spot and keeps it in a list, from which
 * the newest is removed first. OnUpdate drops models that no longer exist and shows the count.
 */
namespace Kelto.Editors;

/// <summary>Adds models to a running battle to measure how much they slow down the game. They do not take part in the battle.</summary>
public sealed class BoneTest : Component
{
    const int Unit = 3;
    const float Reach = 5, Height = 0.02f;

    readonly List<CharacterModel> tempCharacter = [];

    [Authored] public Text charactersCount = null!;

    public void AddBoneCharacter()
    {
        if (BattleManager.GetInstance() is { IsInitDone: true } battle) Add(battle).Forget();
    }

    public void RemoveBoneCharacter()
    {
        if (tempCharacter.Count == 0) return;
        tempCharacter[^1].CharacterGameObject.Destroy();
        tempCharacter.RemoveAt(tempCharacter.Count - 1);
    }

    protected override void OnUpdate()
    {
        tempCharacter.RemoveAll(static model => !model.CharacterGameObject.Exists());
        charactersCount.Value = $"{tempCharacter.Count}";
    }

    async Task Add(BattleManager battle)
    {
        var factory = new CharacterFactory();
        var asset = await factory.LoadCharacterCompleteAsset(SabrelPreset.Instance.Find(Unit)?.prefab);
        // Loading takes time, so the battle or this component may be gone by now. Checking here
        // avoids leaving a model that nobody tracks.
        if (asset is null || !battle.Exists() || IsDestroyed || factory.CreateCharacterModel(asset, "Bone", true) is not { } model) return;
        model.SetBattleAnimator(asset);
        // NextSingle gives 0 up to but not including 1, so 0 becomes -5, 0.5 becomes 0, and the
        // result stays below 5.
        model.Transform.Position = new Vector3(Random.Shared.NextSingle() * 2 * Reach - Reach, Height, Random.Shared.NextSingle() * 2 * Reach - Reach);
        tempCharacter.Add(model);
    }
}
