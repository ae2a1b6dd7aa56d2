namespace Kelto.Tests;

public class ModelTests
{
    static readonly string[] effectPoints =
        ["loc_E_Blood", "loc_E_Head", "loc_E_Body", "loc_E_Hand_L", "loc_E_Hand_R", "loc_E_Foot_L", "loc_E_Foot_R", "loc_E_Bottom", "pos_Weapon_L", "pos_Weapon_R"];

    /// <summary>Battles look all of this up by name, on heroines and foes alike.</summary>
    [Fact]
    public void UnitsAndWeaponsHaveThePartsThatBattlesLookFor()
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        var units = Find("<Figure ", "<Foe").ToList();
        Assert.NotEmpty(units);
        var missing = new List<string>();
        world.Run(async () =>
        {
            foreach (var name in units)
            {
                var unit = (await Assets.Load<SceneObject>(name + ".prefab"))!;
                foreach (var path in (string[])["Root/Body", "Root/Face", "Root/Hips", "Root/Hips/Waist/Chest/Neck/Head"])
                    if (unit.Child(path) is null) missing.Add($"{name} lacks {path}");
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

    static Transform? Find(Transform below, string name)
    {
        foreach (var child in below.Children)
            if ((child.Name == name ? child : Find(child, name)) is { } found) return found;
        return null;
    }

    static IEnumerable<string> Find(params string[] kinds)
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content/models"))) folder = Path.GetDirectoryName(folder)!;
        return Directory.EnumerateFiles(Path.Combine(folder, "content/models"), "*.xml", SearchOption.AllDirectories)
            .Where(file => File.ReadAllText(file) is var page && kinds.Any(page.Contains))
            .Select(file => Path.GetFileNameWithoutExtension(file)!);
    }
}
