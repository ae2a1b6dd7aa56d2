/*
 * Checks the file functions that the tools call on RunTimeEditor, in three situations: without
 * source files, on a workbench copy that may be changed, and on the opened sources. The functions
 * take asset paths below aa, with or without "Assets/" in front, and signal failure through their
 * return value and an error collected by World instead of an exception. TakeErrors empties that
 * collection, so each check sees only the errors since the previous one.
 */
using Kelto.BattleScene;
using Kelto.Editors;
using RTE;

namespace Kelto.Tests;

public class RunTimeEditorTests
{
    /// <summary>The released game contains no source files. Its tools must open, explain this, and change nothing.</summary>
    [Fact]
    public void ToolsChangeNothingWithoutSourceFiles()
    {
        using var world = new World();
        GameContent.Open();
        world.Run(async () =>
        {
            await Scenes.Open("CameraViewEditor");
            await MainThread.Until(static () => Scenes.FindObject("foot")?.GetBelow<Text>()!.Value.Contains("沒有原始檔") == true);
            // The first tool must report the missing sources. Taking its errors here lets the
            // check below show that the next two tools open without any.
            Assert.NotEmpty(world.TakeErrors());
            await Scenes.Open("CharacterEditor");
            await Scenes.Open("ActionPreviewer");
            Assert.Empty(world.TakeErrors());

            // Without sources, these searches are quiet, but their results differ: loading gives
            // an empty list, while the two listing functions give null.
            Assert.Empty(await RunTimeEditor.LoadAllAssets<DataAsset>("aa", FileExtension.AssetMenu, SearchScope.Recursive));
            Assert.Null(RunTimeEditor.GetSubFolders("aa"));
            Assert.Null(RunTimeEditor.GetFileNames("aa", FileExtension.PNG, SearchScope.Recursive, true));
            Assert.Empty(world.TakeErrors());

            Assert.Null(await RunTimeEditor.LoadAllAssets<DataAsset>("aa", "*.asset", SearchScope.Recursive));
            // Nobody can answer here, so the result must be the refusal. Otherwise a tool would go
            // on to delete.
            Assert.False(await RunTimeEditor.DisplayDialog("系統訊息", "刪除？", "是", "否"));
            Assert.DoesNotContain(".", await RunTimeEditor.OpenFilePanel("選擇", "aa", FileExtension.PNG));
            // Moving and creating return an error message, and an empty string means success, as
            // the move in the workbench test shows.
            Assert.NotEqual("", await RunTimeEditor.MoveAsset("aa/GameConfig/CameraViews.asset", "aa/GameConfig/Other.asset"));
            Assert.NotEqual("", RunTimeEditor.CreateFolder("aa", "new"));
            // DeleteAsset runs only because FileExists returned false, and it must then return
            // false as well.
            Assert.False(RunTimeEditor.FileExists("aa/GameConfig/CameraViews.asset") || await RunTimeEditor.DeleteAsset("aa/GameConfig/CameraViews.asset"));
            Assert.Equal((null, false), await RunTimeEditor.SavePrefabAsset(new SceneObject("Nobody")));
            // Counts the errors of all calls since the last TakeErrors, so a call added to this
            // block can change the number.
            Assert.Equal(7, world.TakeErrors().Count);
        });
    }

    [Fact]
    public void EachFileTypeHasItsSearchPattern()
    {
        using var world = new World();
        Assert.Equal("*.asset", RunTimeEditor.GetFileExtension(FileExtension.AssetMenu, false));
        Assert.Equal("*png;*jpg;*jpeg", RunTimeEditor.GetFileExtension(FileExtension.Image, true));
        // Neither 9 nor -1 is a known extension. The joined text is empty only if both calls
        // return an empty string, and each call must report its own error.
        Assert.Equal("", RunTimeEditor.GetFileExtension((FileExtension)9, true) + RunTimeEditor.GetFileExtension((FileExtension)(-1), false));
        Assert.Equal(["無此副檔名類型.", "無此副檔名類型."], world.TakeErrors());
    }

    /// <summary>Creates, copies, moves and deletes data assets and templates. Each is a file of its own.</summary>
    [Fact]
    public void SavedAssetsCanBeFoundAndDeleted()
    {
        using var world = new World();
        using var bench = new Workbench("config/CameraViews.json");
        world.Run(async () =>
        {
            Assert.Equal(["Assets/aa/GameConfig", "Assets/aa/UI"], RunTimeEditor.GetSubFolders("aa")!);
            // The source file config/CameraViews.json appears to the tools as the asset
            // CameraViews in aa/GameConfig.
            Assert.Equal(["CameraViews"], RunTimeEditor.GetFileNames("Assets/aa/GameConfig", FileExtension.AssetMenu, SearchScope.TopOnly, withExtension: false)!);
            var copy = (await RunTimeEditor.CopyAsset<CameraViews>("aa/GameConfig/CameraViews.asset", "aa/GameConfig/Mine.asset"))!;
            // The copy was requested without "Assets/", but the reported path contains it.
            Assert.Equal("Assets/aa/GameConfig/Mine.asset", RunTimeEditor.GetAssetPath(copy));
            // Moves by the loaded object instead of a path, so the object must still be linked to
            // its file after copying.
            Assert.Equal("", await RunTimeEditor.MoveAsset(copy, "aa/GameConfig/Yours.asset"));
            Assert.True(RunTimeEditor.FileExists("aa/GameConfig/Yours.asset") && !RunTimeEditor.FileExists("aa/GameConfig/Mine.asset"));
            Assert.True(await RunTimeEditor.DeleteAsset("aa/GameConfig/Yours.asset"));

            // An object that was built in the scene becomes a template.
            var empty = Assert.IsType<SceneObject>(await RunTimeEditor.CreateEmptyPrefab("aa/Effect/Lamp.prefab"));
            // The template must exist before it can be instantiated. The light is added to the
            // instance and reaches the template only by saving.
            var lamp = RunTimeEditor.InstantiatePrefab(empty)!;
            var light = new SceneObject("Glow", lamp).Add<Light>();
            (light.Range, light.Transform.LocalPosition) = (2.5f, new Vector3(0, 0, 0.5f));
            var saved = (await RunTimeEditor.SaveAsPrefabAsset(lamp, "aa/Effect/Lamp.prefab"))!;
            Assert.Equal((2.5f, 0.5f), (saved.Child("Glow")!.Get<Light>()!.Range, saved.Child("Glow")!.Transform.LocalPosition.Z));
            // Saving must not cut the link of the instance to the template object from which it
            // was created.
            Assert.Same(empty, RunTimeEditor.GetCorrespondingObjectFromOriginalSource(lamp));
        });
    }

    /// <summary>The tools find the assets of a skin in its own folder, by the endings of their names.</summary>
    [Fact]
    public void EachSkinOfACharacterHasItsFolder()
    {
        using var world = new World();
        GameContent.Open(hasSources: true);
        // The fourth part of a path such as "Assets/aa/Characters/01" is the name of the folder
        // itself.
        Assert.Equal(["01", "02", "03", "04", "AssetMenu"], RunTimeEditor.GetSubFolders("aa/Characters")!.Select(static folder => folder.Split('/')[3]));
        const string skinFolder = "Assets/aa/Characters/01/00001/01";
        Assert.Equal(["C_01_00001_01_DF", "C_01_00001_01_face"], RunTimeEditor.GetFileNames(skinFolder, FileExtension.Material, SearchScope.TopOnly, withExtension: false)!);
        world.Run(async () =>
        {
            // The folder must contain exactly one prefab at its top level, because a second one
            // would make the skin ambiguous.
            var skin = Assert.Single(await RunTimeEditor.LoadAllAssets<SceneObject>(skinFolder, FileExtension.Prefab, SearchScope.TopOnly));
            Assert.Equal(skinFolder + "/C_01_00001_01_Skin.prefab", RunTimeEditor.GetAssetPath(skin));
            // The record of the character is not in the skin folder but in the AssetMenu folder
            // that all characters share.
            Assert.NotNull(await RunTimeEditor.LoadAsset<Kelto.AssetMenu.CharacterCompleteAssetMenu>("aa/Characters/AssetMenu/C_01_00001_01.asset"));
        });
    }
}
