using Kelto.BattleScene;

namespace Kelto;

// The fighters of a battle.
public sealed partial class CharacterFactory
{
    /// <summary>Beside the room that somebody takes, so that the ring lies outside of her feet.</summary>
    const float MarkSize = 2.2f;

    /// <summary>Gives everybody who has come all that is seen of her.</summary>
    /// <param name="isSeen">If not, how she comes is shown later.</param>
    /// <exception cref="ContentException">Somebody cannot be shown, so that the player could not fight her.</exception>
    public async Task Embody(List<Character> units, bool isSeen = true)
    {
        await Task.WhenAll(units.Where(static unit => unit.model is null).Select(unit => Embody(unit, isSeen)));
        if (units.Find(static unit => unit.model is null) is { } missing) throw new ContentException($"{missing.BattleIDAndName} has no model.");
        await Core.GetSystem<UltimateSkillCutInSystem>()!.InitCharacterSkillCut(units);
    }

    /// <summary>Gives somebody in a battle all that is seen of her, where she stands.</summary>
    public async Task Embody(Character unit, bool isSeen = true)
    {
        var isFriend = unit.Faction == Faction.Sabrel;
        if (unit.Asset is not { } asset || CreateCharacterModel(asset, $"{(isFriend ? "Sabrel" : "Enemy")}[{unit.BattleID}]", true) is not { } model)
            return;
        model.EnabledRenderer(isSeen);
        model.SetBattleAnimator(asset);
        SetBattleCollider(model, asset.baseAssetMenu!.cylinderCollider);
        await CreatePhantom(model, asset);
        model.SetFriend(isFriend);
        model.CharacterGameObject.Add<CharacterOnClick>().character = unit;
        foreach (var shape in (SceneObject?[])[model.CharacterGameObject, model.phantom])
            shape?.SetLayer(Layers.GetIndex(isFriend ? "Sabrel" : "Enemy"));
        (model.Transform.Position, model.Transform.Rotation) = (unit.Position, unit.Rotation);
        var seen = unit.Appearance;
        seen.model = model;
        seen.AssetInfo = await LoadImageData(unit);
        seen.RangeObject = await SetRangeObject(model);
        // Whoever tries out attacks may take her away again at once.
        if (seen.model != model) return;
        seen.Movement = IMovement.Of(unit);
        await seen.Movement.Load();
        if (seen.model == model) model.CharacterGameObject.Add<ProceduralAnimation>().Unit = unit;
    }

    /// <summary>Her portraits, and what stands behind them.</summary>
    static async Task<AssetInfo> LoadImageData(Character unit)
    {
        var frame = $"battle_ch_frame_{(unit.FiveElements == FiveElements.Null ? "6" : $"{unit.FiveElements}".ToLowerInvariant())}";
        // "luo-hanting_bust" is "luo-hanting_right_bust" when she looks there.
        var right = unit.LargePicture.Insert(Math.Max(0, unit.LargePicture.LastIndexOf('_')), "_right");
        var sprites = await Task.WhenAll(((string[])[unit.SmallPicture, unit.LargePicture, frame, Assets.Has<Sprite>(right) ? right : ""])
            .Select(static key => AddressableTools.LoadAssetSpriteAsync(key)));
        return new AssetInfo(sprites[0], sprites[1], sprites[2], sprites[3]);
    }

    static void SetBattleCollider(CharacterModel model, CylinderCollider room)
    {
        var collider = model.CharacterGameObject.GetOrAdd<CylinderBattleCollider>();
        (collider.center, collider.radius, collider.height) = (room.center, room.radius, room.height);
    }

    /// <summary>The mark on the ground under her, hidden until somebody aims at her.</summary>
    static async Task<SceneObject?> SetRangeObject(CharacterModel model)
    {
        if (await AddressableTools.LoadAssetAsync<SceneObject>("RedCircle.prefab") is not { } template) return null;
        var mark = template.Copy(model.CharacterGameObject);
        mark.Transform.LocalPosition = Vector3.UnitY * 2.5f;
        mark.Get<TargetMark>()!.Size = model.ColliderScale * MarkSize;
        mark.ActiveSelf = false;
        return mark;
    }
}
