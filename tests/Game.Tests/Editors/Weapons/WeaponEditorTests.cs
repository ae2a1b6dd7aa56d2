/*
 * Drives the weapon editor scene through taps and checks what it shows and which deletions it
 * permits. Each test gets its own World, and the constructor returns only once the editor has a
 * key. The tests run inside world.Run, select rows with Choose, and read the result from the one
 * object on the turntable. Editor and DisplayedWeapon look the scene up anew on each access, so
 * they follow a change of the weapon.
 */
using Kelto.Editors;

namespace Kelto.Tests;

/// <summary>The weapon editor with the real content. These tests save nothing.</summary>
public sealed class WeaponEditorTests : IDisposable
{
    readonly World world = new();

    public WeaponEditorTests()
    {
        world.Open("WeaponEditor", hasSources: true);
        world.Run(async () =>
        {
            await MainThread.Until(static () => Editor.key.Value != "");
        });
    }

    static WeaponEditor Editor => Scenes.Find<WeaponEditor>()!;

    /// <summary>
    /// Single throws unless the turntable has exactly one child, so a leftover model of the
    /// previous weapon would fail the test.
    /// </summary>
    static SceneObject DisplayedWeapon => Editor.turntable.Children.Single().Object;

    public void Dispose() => world.Dispose();

    /// <summary>A selected material is visible at once and does not change the effect. Selecting another weapon asks about unsaved changes.</summary>
    [Fact]
    public void SelectedMaterialIsVisibleAtOnce() => world.Run(async () =>
    {
        await Choose("Weapon/sword");
        await Choose("Skin/sword_01");
        Assert.Equal(("blade_frost.mat", "WeaponFrost(Clone)", false), GetAppearance());
        await InputFeed.Tap("Material/blade_jade");
        Assert.Equal(("blade_jade.mat", "WeaponFrost(Clone)", true), GetAppearance());

        // The material is still unsaved here, so leaving the skin opens a question. No must keep
        // sword_01 selected.
        await InputFeed.Tap("Weapon/spear");
        await InputFeed.Tap("Sheet/No");
        await MainThread.Until(static () => !Questions.AreOpen);
        Assert.Equal("sword_01", Editor.key.Value);
        await InputFeed.Tap("Effect/清除特效");
        await InputFeed.Tap("Material/移除材質");
        await MainThread.Until(static () => GetAppearance().Material == "sword_weapon.mat");
        Assert.Null(GetAppearance().Effect);

        await InputFeed.Tap("Weapon/spear");
        await InputFeed.Tap("Sheet/Yes");
        await MainThread.Until(static () => Editor.key.Value == "spear");
        Assert.Equal(("spear(Clone)", "spear_weapon.mat", false), (DisplayedWeapon.Name, GetAppearance().Material, GetAppearance().HasChanges));
    });

    /// <summary>A weapon skin that a character uses cannot be deleted.</summary>
    [Fact]
    public void UsedSkinCannotBeDeleted() => world.Run(async () =>
    {
        await Choose("Weapon/sword");
        Assert.False(Editor.delete.Interactable);
        await Choose("Skin/sword_01");
        await InputFeed.Tap("Delete");
        await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
        Assert.Contains("殷白朔", Scenes.Find<ToolQuestion>()!.text.Value);
    });

    /// <summary>
    /// Taps a row and waits until the editor's key equals the last part of its path, so
    /// "Skin/sword_01" waits for "sword_01". Material and effect rows leave the key as it is and
    /// must be tapped directly.
    /// </summary>
    static async Task Choose(string row)
    {
        await InputFeed.Tap(row);
        await MainThread.Until(() => row.EndsWith("/" + Editor.key.Value, StringComparison.Ordinal));
        await MainThread.NextFrame();
    }

    static (string Material, string? Effect, bool HasChanges) GetAppearance()
        => (DisplayedWeapon.Child("Root/Weapon")!.Get<Renderer>()!.Material!.Name, DisplayedWeapon.Child("Root/loc_E_Weapon")!.Transform.Children.SingleOrDefault()?.Name, Editor.HasChanges);
}
