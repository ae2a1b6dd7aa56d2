/*
 * Loads every unit and weapon model and checks that the parts which other code looks up by path
 * exist. Find lists the models from their XML sources, and each file name without its extension is
 * also the name of the prefab to load. Gaps are collected in one list, so a single run reports all
 * incomplete models.
 */
namespace Kelto.Tests;

public class ModelTests
{
    /// <summary>Clips and effects find these parts by their paths. Other missing parts are reported when a model is built.</summary>
    [Fact]
    public void UnitAndWeaponModelsHaveAllRequiredParts()
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        var missing = new List<string>();
        world.Run(async () =>
        {
            foreach (var name in Find("<Figure "))
            {
                var unit = (await Assets.Load<SceneObject>(name + ".prefab"))!;
                if (unit.Child("Root/Hips/Waist/Chest/Neck/Head") is null) missing.Add($"{name} lacks bones");
                var root = unit.Child("Root")!.Transform;
                // The foot joint must be 0.085 above the root, give or take 0.001; otherwise the
                // soles would float above the ground or sink into it.
                if (MathF.Abs(root.ToLocal(unit.Child("Root/Hips/Thigh_L/Leg_L/Foot_L")!.Transform.Position).Y - 0.085f) > 0.001f)
                    missing.Add($"{name} lacks ground under her soles");
                // Joints of clothes that the unit does not wear are left out, because they would slow down battles.
                if (name == "luo-hanting")
                    Assert.Equal(["Hem_L", "Hem_R", "Tail", "Sleeve_L", "Sleeve_R"], unit.GetAllBelow<SpringBone>().Select(static spring => spring.Root!.Name));
            }
            foreach (var name in Find("<Weapon"))
            {
                var weapon = (await Assets.Load<SceneObject>(name + ".prefab"))!;
                if (weapon.Child("Root/Weapon")?.Get<Renderer>() is null || weapon.Child("Root/loc_E_Weapon") is null || weapon.Child("Root")?.Get<Animator>() is null)
                    missing.Add($"{name} is no whole weapon");
            }
        });
        Assert.Empty(missing);
    }

    /// <summary>
    /// Searches the raw text of the files. The space in "&lt;Figure " keeps out elements whose
    /// names merely begin with Figure.
    /// </summary>
    static IEnumerable<string> Find(string element)
    {
        // Tests run from a build folder, so the search climbs until a parent contains
        // content/models. Without such a parent, the path becomes null and Path.Combine throws.
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content/models"))) folder = Path.GetDirectoryName(folder)!;
        var found = Directory.EnumerateFiles(Path.Combine(folder, "content/models"), "*.xml", SearchOption.AllDirectories)
            .Where(file => File.ReadAllText(file).Contains(element))
            .Select(file => Path.GetFileNameWithoutExtension(file)!).ToList();
        // With no files, the loops of the test would check nothing and pass.
        Assert.NotEmpty(found);
        return found;
    }
}
