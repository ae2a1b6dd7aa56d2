/*
 * Builds the arena for the benchmarks that the base class defines. Build places a copy of the
 * court, adds the ten units and the petals, and aims the camera at them. AddUnit loads a figure,
 * gives it the animations that suit its weapon and puts the weapon into its hand.
 */
namespace Benchmarks;

/// <summary>
/// An arena with 10 animated characters, shadows, outlines and 200 particles. The limit is 150 draw calls per frame, without memory allocation. For comparison,
/// the same meshes are also rendered without the scene.
/// </summary>
public class ArenaBenchmarks : WorldBenchmarks
{
    static readonly (string Unit, string Weapon, string Controller)[] units =
    [
        ("qi-duo", "great-sword", "HeavyWeapon"), ("yin-baishuo", "sword", "ShortWeapon"), ("tan-qinghe", "glaive", "PoleWeapon"), ("ye-su", "darts", "ThrowWeapon"),
            ("bo-jiuxi", "dagger", "SmallArms"),
        ("luo-hanting", "sword", "ShortWeapon"), ("wen-lan", "ring-blade", "ThrowWeapon"), ("geng-zhuying", "spear", "PoleWeapon"),
            ("lu-yanjin", "cleaver", "HeavyWeapon"), ("shi-aner", "hammer", "HeavyWeapon"),
    ];

    protected override int MaxDrawCalls => 150;

    protected override void Build(Camera camera)
    {
        Frames.Load<SceneObject>("StoneCourt.prefab").Copy();
        for (var i = 0; i < units.Length; i++) AddUnit(units[i], i);

        var petals = new SceneObject("petals").Add<ParticleSystem>();
        (petals.Loops, petals.Rate, petals.Lifetime, petals.Shape, petals.ShapeRadius) = (true, 1000, 1000, EmitterShape.Box, 4);

        (camera.FieldOfView, camera.Near, camera.Far) = (27, 1, 120);
        camera.Transform.Position = new Vector3(0.4f, 4.9f, -12.2f);
        // Position plus direction is (0, 0.95, 0.5), so the camera looks at a point between the
        // two rows of units.
        camera.Transform.Forward = new Vector3(-0.4f, -3.95f, 12.7f);
    }

    static void AddUnit((string Unit, string Weapon, string Controller) unit, int number)
    {
        var figure = Frames.Load<SceneObject>(unit.Unit + ".prefab").Copy();
        // Five units per row, in rows at z = -1 and z = 1. Number 7 stands at x = 2 * 1.6 - 3.2 =
        // 0 and z = 1.
        figure.Transform.Position = new Vector3(number % 5 * 1.6f - 3.2f, 0, number / 5 * 2 - 1);
        figure.Transform.LocalAngles = new Vector3(0, 150, 0);
        foreach (var renderer in figure.GetAllBelow<ModelRenderer>()) renderer.Material!.Set("_IsFriend", 1);
        var animator = figure.GetBelow<Animator>()!;
        animator.Controller = Frames.Load<AnimatorController>(unit.Controller + ".controller");
        // Needs the controller that is assigned above, since the state belongs to it.
        animator.Play("Fighting");
        // The weapon becomes a child of a mount below the hand bone, so it follows the animated
        // hand. First throws if the skeleton has no such bone.
        Frames.Load<SceneObject>(unit.Weapon + ".prefab").Copy(figure.GetAllBelow<SkinnedMeshRenderer>()[0].Bones.First(bone => bone.Name == "Hand_R").Object.Child("pos_Weapon_R"));
    }
}
