using Kelto.BattleScene;

namespace Kelto;

// Creates the models of units in a battle.
public sealed partial class CharacterFactory
{
    /// <summary>
    /// Half the width of the target mark on the ground, as a multiple of the unit's radius. The mark contains a ring, which must be large enough to surround
    /// the unit's feet.
    /// </summary>
    const float MarkSize = 2.2f;

    /// <summary>Creates the models of all units that have none, and loads everything else that is needed to display the units.</summary>
    /// <param name="isSeen">False if the models stay invisible until the battle shows how the units appear.</param>
    /// <exception cref="ContentException">A unit has no model, so the player could not fight it.</exception>
    public async Task CreateModel(List<Character> units, bool isSeen = true)
    {
        await Task.WhenAll(units.Where(static unit => unit.model is null).Select(unit => CreateModel(unit, isSeen)));
        if (units.Find(static unit => unit.model is null) is { } missing) throw new ContentException($"{missing.BattleIDAndName} has no model.");
        await Core.GetSystem<UltimateSkillCutInSystem>()!.InitCharacterSkillCut(units);
    }

    /// <summary>Creates the model of a unit at its position, and loads its portraits, effects and sounds. Does nothing if the unit has no assets.</summary>
    /// <param name="isSeen">False if the model stays invisible until the battle shows how the unit appears.</param>
    public async Task CreateModel(Character unit, bool isSeen = true)
    {
        var isCompanion = unit.Faction == Faction.Sabrel;
        if (unit.Asset is not { } asset || CreateCharacterModel(asset, $"{(isCompanion ? "Sabrel" : "Enemy")}[{unit.BattleID}]", true) is not { } model)
            return;
        model.EnabledRenderer(isSeen);
        model.SetBattleAnimator(asset);
        SetBattleCollider(model, asset.baseAssetMenu!.cylinderCollider);
        await CreatePhantom(model, asset);
        model.SetFriend(isCompanion);
        model.CharacterGameObject.Add<CharacterOnClick>().character = unit;
        foreach (var shape in (SceneObject?[])[model.CharacterGameObject, model.phantom])
            shape?.SetLayer(Layers.GetIndex(isCompanion ? "Sabrel" : "Enemy"));
        (model.Transform.Position, model.Transform.Rotation) = (unit.Position, unit.Rotation);
        var seen = unit.Appearance;
        seen.model = model;
        seen.AssetInfo = await LoadImageData(unit);
        seen.RangeObject = await SetRangeObject(model);
        // The attack preview in the editors can remove the unit during the load. In this case, stop here.
        if (seen.model != model) return;
        seen.Movement = IMovement.Create(unit);
        await seen.Movement.Load();
        if (seen.model == model) model.CharacterGameObject.Add<ProceduralAnimation>().Unit = unit;
    }

    /// <summary>Loads the portraits of a unit and their background.</summary>
    static async Task<AssetInfo> LoadImageData(Character unit)
    {
        var frame = $"battle_ch_frame_{(unit.FiveElements == FiveElements.Null ? "6" : $"{unit.FiveElements}".ToLowerInvariant())}";
        // Some units have another portrait that looks to the right. For "luo-hanting_bust", its name is "luo-hanting_right_bust".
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

    /// <summary>
    /// Adds the target mark on the ground under a unit. The mark is hidden until the unit is selected as a target. Returns null if the mark could not be
    /// loaded.
    /// </summary>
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
