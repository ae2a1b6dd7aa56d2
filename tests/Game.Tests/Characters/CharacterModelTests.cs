/*
 * Builds character models through CharacterFactory and checks their parts, weapons, hit effects,
 * faces, phantoms and animation events. The first test assembles bare scene objects with AddPart,
 * so it controls which parts are missing; the others call Load, which opens the shipped content
 * and builds a model by its key. Time passes only when a test steps the shared world, so blinking
 * and animation events happen at known moments. xUnit creates a new instance of the class for each
 * test case, which gives each one its own world and factory.
 */
using Kelto.AssetMenu;

namespace Kelto.Tests;

public sealed class CharacterModelTests : IDisposable
{
    readonly World world = new();
    readonly CharacterFactory factory = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ModelIsCreatedWithoutMissingParts()
    {
        // The body is incomplete on purpose. It has two loc_E_Head parts, of which the one below
        // Chest must win although the one below Hips was added first, and a part named Hip that
        // must not be taken for Hips.
        var body = SceneObject.Unplaced("Body");
        AddPart(body, "Root/Face").Add<MeshRenderer>().SharedMaterial = new Material(Shader.BuiltIn("Figure"), "own");
        AddPart(body, "Root/Hips/loc_E_Head");
        AddPart(body, "Root/Chest/loc_E_Head");
        AddPart(body, "Root/Hip");
        var sword = SceneObject.Unplaced("Sword");
        AddPart(sword, "Root/loc_E_Weapon");
        var record = new CharacterCompleteAssetMenu
        {
            baseAssetMenu = new() { basePrefab = body },
            bodyMat = new Material(Shader.BuiltIn("Figure")),
            rightWeapon = new() { weaponBaseAssetMenu = new() { basePrefab = sword }, effect = SceneObject.Unplaced("Embers") },
            leftWeapon = new(),
        };

        // The face keeps its material "own" even though the record supplies a bodyMat.
        var model = factory.CreateCharacterModel(record, "Sabrel[3]", false)!;
        Assert.Equal(("Sabrel[3]", "own"), (model.CharacterGameObject.Name, model.CharacterGameObject.Child("Root/Face")!.Get<Renderer>()!.SharedMaterial!.Name));
        // The chain is null only if all three renderers are null, so one assertion covers them.
        Assert.Null(model.FaceRenderer ?? model.BodyRenderer ?? model.RightWeaponRenderer);
        Assert.Equal(("Chest", "Hips"), (model.GetBodyPartsTransform(BodyParts.Head).Parent!.Name, model.GetBodyPartsTransform(BodyParts.Hip).Name));
        // This body has no hand to hold the sword, so the weapon ends up at the hips instead of
        // getting lost.
        Assert.Equal("Hips", model.RightWeaponGameObject!.Parent!.Name);
        Assert.NotNull(model.RightWeaponGameObject.Child("Root/loc_E_Weapon/Embers(Clone)"));
        Assert.Null(model.LeftWeaponGameObject);
        // Without a collider, all three measures fall back to 1.
        Assert.Equal((1, 1, 1), (model.ColliderHeight, model.ColliderRadius, model.ColliderScale));
        model.CharacterGameObject.Add<CylinderBattleCollider>().radius = 0.4f;
        model.Transform.LocalScale = new Vector3(2);
        // The scale is the radius times the model's scale, 0.4 × 2 = 0.8, while the radius itself
        // stays unscaled.
        Assert.Equal((1.5f, 0.4f, 0.8f), (model.ColliderHeight, model.ColliderRadius, model.ColliderScale));
        // There is no FaceRenderer here, so this call must simply do nothing. EnabledRenderer
        // still has to reach the mesh of the face, although none of the renderer properties refers
        // to it.
        model.ChangeFace(FaceExpressionBattle.Face7);
        model.EnabledRenderer(false);
        Assert.False(model.CharacterGameObject.GetBelow<MeshRenderer>()!.Enabled);

        var effect = new SceneObject("Effect").Transform;
        // The body has no left foot, so the effect stays without a parent.
        model.SetEffectTransform(BodyParts.LeftFoot, effect, true);
        Assert.Null(effect.Parent);
        // A record without a base prefab gives null, not an exception.
        Assert.Null(factory.CreateCharacterModel(new() { baseAssetMenu = new() }, "", true));
    }

    /// <summary>The model is at x = 2, with its hips at a height of 0.7 and a body radius of 0.3.</summary>
    [Theory]
    [InlineData("0 0.7 0", "1.3 0.7 0", 1.7f, 0.7f)] // The blade just reaches the body.
    [InlineData("1 0.7 0", "3.5 0.7 0", 1.7f, 0.7f)] // The spear passes through the body.
    [InlineData("4 0.8 0", "3 0.8 0", 2.3f, 0.8f)] // The hit comes from behind.
    [InlineData("1 1.8 0", "1.4 3 0", 1.7f, 0.865f)] // The hammer is still high in the air.
    [InlineData("1 0.2 0", "1.5 -0.5 0", 1.7f, 0.37f)] // The blade is below the ground.
    public void HitEffectIsPlacedWhereWeaponTouchesBody(string hilt, string tip, float x, float y)
    {
        var model = Load("C_01_00001_01");
        model.CharacterGameObject.Add<CylinderBattleCollider>();
        model.Transform.Position = new Vector3(2, 0, 0);
        // The hips are placed after the model, because moving the model carries its parts along
        // and would shift them away from x = 2.
        model.GetBodyPartsTransform(BodyParts.Hip).Position = new Vector3(2, 0.7f, 0);
        var effect = new SceneObject("Effect").Transform;
        model.PlaceAtHit(effect, Parse(hilt), Parse(tip));
        // With the body's centre at x = 2 and a radius of 0.3, the surface lies at 1.7 in front
        // and 2.3 behind. The height follows the weapon only within limits: a hammer between 1.8
        // and 3 gives 0.865, and a blade from 0.2 down to -0.5 gives 0.37.
        Assert.True(Vector3.Distance(new Vector3(x, y, 0), effect.Position) < 0.01f, $"{effect.Position}");
        // The effect faces away from the body's centre: x = 1.7 gives -1 and x = 2.3 gives 1.
        Assert.Equal(MathF.Sign(x - 2), effect.Forward.X, 0.01f);

        // The effect follows the model, for example during a knockback.
        model.Transform.Position += Vector3.UnitX;
        Assert.Equal(x + 1, effect.Position.X, 0.01f);

        // Attribute arguments must be constants, so the vectors come as text. A text without
        // exactly three numbers becomes the zero vector and raises no error.
        static Vector3 Parse(string text) => text.Split(' ').Select(float.Parse).ToArray() is [var a, var b, var c] ? new Vector3(a, b, c) : default;
    }

    /// <summary>Outlines use the first renderer of the model.</summary>
    [Fact]
    public void BodyRendererComesBeforeWeapons()
    {
        var model = Load("C_01_00001_01");
        // Without a weapon, the comparison below would hold trivially.
        Assert.NotNull(model.RightWeaponRenderer);
        Assert.Same(model.BodyRenderer, model.RootTransform.Object.GetBelow<Renderer>());
    }

    [Fact]
    public void FaceBlinksOnlyWithRestingExpression()
    {
        var model = Load("C_04_00001_01");
        HashSet<float> expressions = [];
        Watch();
        // Offsets grow by 0.25 per column, so a row holds four expressions. The first and the
        // fifth both have X = 0 and the sixth has 0.25, which leaves two values for three eye
        // positions.
        Assert.Equal([0, 0.25f], expressions.Order());

        model.ChangeFace(FaceExpressionBattle.Face8);
        expressions.Clear();
        Watch();
        // Face8 is the last in its row, 3 × 0.25 = 0.75. A single value over all steps means that
        // no blink replaced it.
        Assert.Equal([0.75f], expressions);

        // Open, half open and closed eyes are the first, fifth and sixth expression in the texture.
        void Watch()
        {
            // The steps must be enough to include a whole blink. The set drops repeated values, so
            // only the distinct offsets remain.
            for (var i = 0; i < 250; i++)
            {
                world.Step();
                expressions.Add(model.FaceRenderer!.Material!.Get<Vector4>("_Diffuse_Offset").X);
            }
        }
    }

    [Fact]
    public void PhantomHasSameColorOnAllParts()
    {
        var model = Load("C_02_00004_01");
        world.Run(async () =>
        {
            await ConfigTools.LoadBattleRouteConfig();
            await factory.CreatePhantom(model, (await factory.LoadCharacterCompleteAsset("C_02_00004_01"))!);
        });
        // A new phantom stays hidden until it is needed; its parts can be searched all the same.
        Assert.False(model.phantom!.ActiveSelf);
        model.SetPhantomColor(Color.Clear, Color.White);
        var parts = model.phantom.GetAllBelow<ModelRenderer>();
        // Assert.All passes on an empty list, so the number of parts is checked first.
        Assert.True(parts.Count > 2);
        Assert.All(parts, part => Assert.Equal(Vector4.One, part.Material!.Get<Vector4>("_TintColor")));
        // The model keeps its own tint, which shows that the phantom does not share the body's
        // material.
        Assert.NotEqual(Vector4.One, model.BodyRenderer!.Material!.Get<Vector4>("_TintColor"));
    }

    [Fact]
    public void HairSimulationCanBeDisabled()
    {
        var model = Load("C_01_00001_01");
        DynamicBoneManager.SwitchChange(model.CharacterGameObject, false);
        Assert.All(model.CharacterGameObject.GetAllBelow<SpringBone>(), bone => Assert.False(bone.Enabled));
    }

    [Fact]
    public void AnimationEventsCallActionOfTheirType()
    {
        var model = Load("C_01_00001_01");
        var reader = new ClipReader();
        reader.Read("clip Strike 1\n 0 . move 0 0 0", "test");
        model.Animator!.Controller = new AnimatorController("test", new AnimatorLayer("Base Layer", new AnimatorState("Strike", reader.Clips[0])
        {
            Behaviours =
            [
                new AttackKeyBehaviour { behaviourType = BehaviourType.Behaviour_2, keyList = [new AnimatorStateKey { time = 0.2f }] },
                new HitKeyBehaviour { keyList = [new HitKey { time = 0.4f }, new HitKey { time = 0.6f, playHurtAnimation = false }] },
                new DamageKeyBehaviour { keyList = [new AnimatorStateKey { time = 5 }] },
            ],
        }));
        var calls = new List<string>();
        // Behaviour_2 selects the second of the two actions, so "first" must never be added.
        model.InitAttackKeys(() => calls.Add("first"), () => calls.Add("second"));
        model.InitHitKeys(playsHurtAnimation => calls.Add($"hit {playsHurtAnimation}"));
        model.InitDamageKeys(() => calls.Add("damage"));
        // Ten steps of 0.1 pass the keys at 0.2, 0.4 and 0.6 but not the damage key at 5. The hit
        // key that leaves playHurtAnimation unset reports True.
        world.Step(10, 0.1f);
        Assert.Equal(["second", "hit True", "hit False"], calls);
    }

    /// <summary>
    /// The content must be open before the factory loads from it. Run returns only when the model
    /// is built, so callers can use the result at once.
    /// </summary>
    CharacterModel Load(string key)
    {
        Content.Open(Content.FindShippedFolder());
        CharacterModel? model = null;
        world.Run(async () => model = factory.CreateCharacterModel(await factory.LoadCharacterCompleteAsset(key), key, true));
        return model!;
    }

    /// <summary>
    /// Walks down the path and creates only the names that are missing, so several paths can share
    /// one Root. Returns the part at the end of the path.
    /// </summary>
    static SceneObject AddPart(SceneObject below, string path)
    {
        foreach (var name in path.Split('/'))
        {
            if (below.Child(name) is not { } child)
            {
                child = SceneObject.Unplaced(name);
                child.Transform.SetParent(below.Transform, keepWorld: false);
            }
            below = child;
        }
        return below;
    }
}
