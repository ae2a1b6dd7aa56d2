/*
 * Checks that AssetMenuTools carries rig settings between records and models in both directions.
 * InsertParameter writes a record to a model and ExtractParameter reads a model into a record, so
 * a round trip must give equal records. The helpers fill and describe records by reflection, which
 * lets one test serve all record types. The other tests cover bones that are missing or share a
 * name, a record of the wrong weapon type, and a model that fetches its saved record by itself.
 */
using System.Collections;
using System.Reflection;
using Kelto.Editors.Rigs;
using RTE;

namespace Kelto.Tests;

public sealed class RigTests : IDisposable
{
    readonly World world = new();
    /// <summary>
    /// Counts up so that each filled float and vector is different and two swapped fields are
    /// noticed. The first float of a test becomes 101.5.
    /// </summary>
    int number = 100;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Fills all fields of a record, applies them to a model and reads them back. This also finds fields that are added later and not copied.
    /// </summary>
    [Theory]
    [InlineData(typeof(PoleWeaponAssetMenu))]
    [InlineData(typeof(SmallArmsAssetMenu))]
    [InlineData(typeof(HeavyWeaponAssetMenu))]
    [InlineData(typeof(ShortWeaponAssetMenu))]
    [InlineData(typeof(ThrowWeaponAssetMenu))]
    [InlineData(typeof(BossAssetMenu))]
    [InlineData(typeof(DormCharacterAssetMenu))]
    [InlineData(typeof(WeaponBaseAssetMenu))]
    public void ModelContainsAllFieldsOfItsRecord(Type kind)
    {
        var (record, readRecord, emptyRecord) = ((RigAssetMenu)CreateFilled(kind), CreateRecord(kind), CreateRecord(kind));
        var model = CreateModel();
        // The collider must already be on the model with the values of the record, so that reading
        // the model can return them.
        if (record is CharacterBaseAssetMenu { cylinderCollider: var room })
        {
            var bodyCollider = model.Add<CylinderBattleCollider>();
            (bodyCollider.center, bodyCollider.radius, bodyCollider.height) = (room.center, room.radius, room.height);
        }

        AssetMenuTools.InsertParameter(record, model);
        AssetMenuTools.ExtractParameter(model, readRecord);

        // Proves that filling changed each described value. A field that kept its default would
        // look correctly copied even if both directions ignored it.
        Assert.Empty(Describe(record).Intersect(Describe(emptyRecord)));
        Assert.Equal(Describe(record), Describe(readRecord));
    }

    [Fact]
    public void MissingBoneDoesNotAffectOtherBones()
    {
        var model = CreateModel();
        var chest = model.Child("Root/Hips/Chest")!;
        // Another object named "Chest" is deeper in the tree, but comes first in the search order.
        var hand = new SceneObject("Hand", model.Child("Root/Hips"));
        hand.Transform.MoveToFirst();
        _ = new SceneObject("Chest", hand);
        // The middle spring has no root. It must be left out of the record without ending the
        // loop, so that the one after it is still read.
        foreach (var bone in (SceneObject?[])[chest, null, hand]) model.Add<SpringBone>().Root = bone?.Transform;

        var record = new DormCharacterAssetMenu();
        AssetMenuTools.ExtractParameter(model, record);
        Assert.Equal(["Chest", "Hand"], record.dynamicBoneInfos.Select(static chain => chain.rootName));

        // The new model has no bone with this name, so only the spring of the chest may be created
        // there.
        record.dynamicBoneInfos[1].rootName = "Tail";
        var copy = CreateModel();
        AssetMenuTools.InsertParameter(record, copy);
        Assert.Equal(copy.Child("Root/Hips/Chest")!.Transform, Assert.Single(copy.GetAll<SpringBone>()).Root);
        // Here two bones are called Chest, one directly below Hips and one below Hand. The one
        // nearer to the root must be found.
        Assert.Same(chest, AssetMenuTools.GetCharacterModelHips("Chest", model));
    }

    [Fact]
    public void RecordOfAnotherWeaponTypeIsRejected()
    {
        var model = CreateModel();
        model.Add<ThrowRouteParameter>();
        Assert.Throws<ArgumentException>(() => AssetMenuTools.ExtractParameter(model, new PoleWeaponAssetMenu()));
    }

    /// <summary>The model must use the saved record of its key, although its name has another ending.</summary>
    [Fact]
    public void ModelUsesItsSavedRecord()
    {
        using var bench = new Workbench();
        world.Run(async () =>
        {
            var record = new PoleWeaponAssetMenu { dynamicBoneInfos = [new() { rootName = "Chest", elasticity = 0.3f }] };
            record.poleWeaponConfig.weaponLength = 1.7f;
            Assert.True(await RunTimeEditor.CreateAsset(record, "aa/GameConfig/C_01_06006_00.asset"));

            var model = CreateModel();
            model.Name = "C_01_06006_Skin(Clone)";
            var handle = model.Add<CharacterAssetMenuHandle>();
            // The record is loaded and applied some time after the component was added. The spring
            // bone is the sign that this has happened.
            await MainThread.Until(() => model.Get<SpringBone>() is not null);
            Assert.Equal((0.3f, 1.7f), (model.Get<SpringBone>()!.Elasticity, model.Get<PoleRouteParameter>()!.PoleWeaponConfig.weaponLength));
            // The handle must hold an instance of its own, so that setting a field of its record
            // does not change the loaded asset.
            Assert.NotSame(await RunTimeEditor.LoadAsset<CharacterBaseAssetMenu>("aa/GameConfig/C_01_06006_00.asset"), handle.AssetMenu);
        });
    }

    /// <summary>
    /// Builds Model/Root/Hips/Chest with the animator on Root. CreateFilled uses "Chest" for all
    /// strings, so the bone names of filled records exist in this model.
    /// </summary>
    static SceneObject CreateModel()
    {
        var model = new SceneObject("Model");
        var root = new SceneObject("Root", model);
        root.Add<Animator>();
        _ = new SceneObject("Chest", new SceneObject("Hips", root));
        return model;
    }

    static RigAssetMenu CreateRecord(Type kind) => (RigAssetMenu)Activator.CreateInstance(kind)!;

    /// <summary>
    /// Filling and describing both use this list, so a field excluded here is not tested at all.
    /// </summary>
    static IEnumerable<FieldInfo> Fields(object record)
        => record.GetType().GetFields().Where(static field => field.Name is not ("basePrefab" or "controllerType"));

    /// <summary>
    /// Calls itself for list elements and for the fields of nested objects, and gives each list one
    /// element. A new kind of plain value needs its own branch before the general case. Enums get
    /// their last value, because the first is often the default.
    /// </summary>
    object CreateFilled(Type type)
    {
        if (type == typeof(string)) return "Chest";
        if (type == typeof(float)) return ++number + 0.5f;
        if (type == typeof(int)) return 3;
        if (type == typeof(Vector3)) return new Vector3(++number);
        if (type.IsEnum) return Enum.GetValues(type).GetValue(type.GetEnumValues().Length - 1)!;
        var instance = type == typeof(AnimatorController) ? new AnimatorController("Moves") : Activator.CreateInstance(type)!;
        if (instance is IList list) list.Add(CreateFilled(type.GetGenericArguments()[0]));
        else if (instance is not AnimatorController)
            foreach (var field in Fields(instance)) field.SetValue(instance, CreateFilled(field.FieldType));
        return instance;
    }

    /// <summary>
    /// Turns a record into rows of path and value, such as ".dynamicBoneInfos[0].rootName Chest",
    /// so that a failure names the field. An empty list gives a row with only its path and
    /// therefore differs from a filled one.
    /// </summary>
    static IEnumerable<string> Describe(object? value, string path = "") => value switch
    {
        null or string or ValueType or AnimatorController => [$"{path} {value}"],
        IList list => list.Count == 0 ? [path] : list.Cast<object>().SelectMany((item, place) => Describe(item, $"{path}[{place}]")),
        _ => Fields(value).SelectMany(field => Describe(field.GetValue(value), $"{path}.{field.Name}")),
    };
}
