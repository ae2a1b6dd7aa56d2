/*
 * Loads the shipped prefabs of heroines, foes and weapons and checks that the child objects and
 * components named here exist. The XML sources under content/models supply the names: a file
 * belongs to a kind if its text contains that kind's opening tag. The prefab of the same name is
 * then loaded from the shipped content, so Content.Open must come before the first load.
 */
namespace Kelto.Tests;

public class ModelTests
{
    static readonly string[] effectPoints =
        ["loc_E_Blood", "loc_E_Head", "loc_E_Body", "loc_E_Hand_L", "loc_E_Hand_R", "loc_E_Foot_L", "loc_E_Foot_R", "loc_E_Bottom", "pos_Weapon_L", "pos_Weapon_R"];

    /// <summary>Battles look for the same parts on heroines and foes; bones by their paths only concern heroines, who hold weapons and live in rooms.</summary>
    [Fact]
    public void UnitsAndWeaponsHaveThePartsThatBattlesLookFor()
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        // The space after the tag name keeps longer element names from matching. The list is
        // reused for the loop and for Contains, so the files are searched once for it.
        var heroines = Find("<Figure ").ToList();
        Assert.NotEmpty(heroines);
        // Gaps are collected instead of asserted one by one, so a failing run names them all.
        var missing = new List<string>();
        world.Run(async () =>
        {
            foreach (var name in heroines.Concat(Find("<Foe")))
            {
                var unit = (await Assets.Load<SceneObject>(name + ".prefab"))!;
                var isHeroine = heroines.Contains(name);
                foreach (var path in isHeroine ? ["Root/Body", "Root/Face", "Root/Hips/Waist/Chest/Neck/Head"] : (string[])["Root/Body", "Root/Face"])
                    if (unit.Child(path) is null) missing.Add($"{name} lacks {path}");
                if (isHeroine && unit.Get<SpringBone>() is null) missing.Add($"{name} has stiff hair");
                if (unit.Child("Root")?.Get<Animator>() is null) missing.Add($"{name} has no animator");
                foreach (var point in effectPoints)
                    if (Find(unit.Transform, point) is null) missing.Add($"{name} lacks {point}");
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
    /// Searches depth first and returns the first match, or null. The starting transform itself is
    /// not compared.
    /// </summary>
    static Transform? Find(Transform below, string name)
    {
        foreach (var child in below.Children)
            if ((child.Name == name ? child : Find(child, name)) is { } found) return found;
        return null;
    }

    static IEnumerable<string> Find(string kind)
    {
        // Climbs from the test's output folder to the nearest ancestor that holds content/models.
        // Without one, the climb ends in an exception at the root, where GetDirectoryName gives
        // null.
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content/models"))) folder = Path.GetDirectoryName(folder)!;
        return Directory.EnumerateFiles(Path.Combine(folder, "content/models"), "*.xml", SearchOption.AllDirectories)
            .Where(file => File.ReadAllText(file).Contains(kind))
            .Select(file => Path.GetFileNameWithoutExtension(file)!);
    }
}
