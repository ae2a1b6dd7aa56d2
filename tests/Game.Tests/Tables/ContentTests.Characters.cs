/*
 * Loads the looks of units, skins and enemies from the shipped content, builds each model and
 * checks its renderers, body parts and animations. The test method fills the tables first, because
 * CheckLooks gets its keys and weapon types from them. Checks collect their messages in the shared
 * list of faults, and the assertion at the end reports them together, so one bad model does not
 * hide the others.
 */
using Kelto.AssetMenu;

namespace Kelto.Tests;

public sealed partial class ContentTests
{
    /// <summary>Creates the models of all units, skins and enemies, as a battle or a dormitory room does.</summary>
    [Fact]
    public void EveryCharacterHasCompleteModel()
    {
        Content.Open(Content.FindShippedFolder());
        world.Run(() => Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), SkinPreset.Instance.InitializeAsync(), EnemyPreset.Instance.InitializeAsync()));
        // Skins are not in this list; their assets are loaded one by one in CheckLooks.
        string[] bodies = [.. SabrelPreset.Instance.Datas.SelectMany(static unit => (string[])[unit.prefab, unit.dormPrefab]), .. EnemyPreset.Instance.Datas.Select(static foe => foe.prefab)];
        world.Run(() => Task.WhenAll(bodies.Where(static key => key != "").Select(new CharacterFactory().LoadCharacterCompleteAsset)));
        Each(SabrelPreset.Instance, unit => CheckLooks(unit.weaponType, unit.prefab, unit.dormPrefab));
        // A skin has no weapon type of its own and takes that of its unit. If the unit is missing,
        // the test stops here with an exception instead of noting a fault.
        Each(SkinPreset.Instance, skin => CheckLooks(SabrelPreset.Instance.Find(skin.belongsTo)!.weaponType, skin.prefab, skin.dormPrefab));
        Each(EnemyPreset.Instance, foe => CheckLooks(foe.weaponType, foe.prefab));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    void CheckLooks(string weaponType, params IEnumerable<string> keys)
    {
        var factory = new CharacterFactory();
        // An empty key means that there is no such model, which is allowed.
        foreach (var key in keys.Where(key => key != ""))
        {
            CharacterCompleteAssetMenu? asset = null;
            world.Run(async () => asset = await factory.LoadCharacterCompleteAsset(key));
            var model = factory.CreateCharacterModel(asset, key, true);
            Check(model is not null, $"has no model {key}");
            if (model is null) continue;

            // The type name of the route asset tells how a body fights. A body without a route
            // counts as HorsePython.
            var route = asset!.baseAssetMenu!.routeAssetMenu?.GetType().Name ?? $"{WeaponType.HorsePython}";
            Check(route.StartsWith(weaponType, StringComparison.Ordinal), $"fights with {weaponType}, but {key} with {route}");
            Check(model is { BodyRenderer: not null, FaceRenderer: not null }, $"has a model {key} without a renderer for the body or the face");
            // The renderer is demanded only if the model has a child "Transparent"; weapons are
            // treated likewise below.
            Check(model.TransparentRenderer is not null || model.RootTransform.Child("Transparent") is null, $"has a model {key} without a renderer for its transparent part");
            Check((asset.rightWeapon is null || model.RightWeaponRenderer is not null) && (asset.leftWeapon is null || model.LeftWeaponRenderer is not null),
                $"has a model {key} without a renderer for its weapon");
            // A part that resolves to the model's own transform counts as missing.
            Check(Enum.GetValues<BodyParts>().All(part => model.GetBodyPartsTransform(part) != model.Transform), $"has a model {key} without an object for each body part");
            // Must come before the checks of states and markers, which read this animator.
            model.SetBattleAnimator(asset);
            Check(model.Animator?.State().Name == "Stand01", $"has a model {key} without the battle animation \"Stand01\"");
            // Each entry is an animation state and the marker it must contain, separated by a
            // space: "Counter hit" asks for "hit" in "Counter".
            string[] strikes = weaponType switch
            {
                "Throw" => ["FarAtk01_02 throw", "FarAtk01_03 throw"],
                nameof(WeaponType.HorsePython) => ["CloseAtk01_02 throw", "UltWait01 hit"],
                _ => ["CloseAtk01_02 hit", "CloseAtk02_03 hit", "CloseAtk03_02 hit", "Counter hit"],
            };
            foreach (var strike in strikes.Select(static text => text.Split(' ')))
                Check(model.Animator?.GetMarkerTime(strike[0], strike[1]) is not null, $"has a body {key} whose {strike[0]} marks no \"{strike[1]}\"");
            // Only keys that begin with "C_04" need animations for the dormitory.
            Check(!key.StartsWith("C_04") || asset.baseAssetMenu.dormAnimator is not null, $"has a model {key} without animations for the dormitory");
            model.CharacterGameObject.DestroyNow();
        }
    }
}
