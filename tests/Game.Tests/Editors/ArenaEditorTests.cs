/*
 * Tests arena editing at four levels: the stored XML, the editor scene, the preview models and the
 * exported JSON. The first test edits an OpenArena directly, compares the stored text with the
 * expected text and then builds a battle terrain from the result. The second drives the
 * ArenaEditor scene with fed mouse and keyboard input, so it waits for frames between an input and
 * its check. The other two use the preview renderer and the exporter without that scene. Each test
 * makes its own World, but the steps inside a test build on one another, so moving one can change
 * the values that later lines expect.
 */
using Kelto.AssetMenu;
using Kelto.BattleScene;
using Kelto.Editors;
using Kelto.Networking;
using RTE.BattleSceneEditor;

namespace Kelto.Tests;

public class ArenaEditorTests
{
    /// <summary>
    /// The file names matter: the tests expect "arena_yard", "Rock" and "Pond" as the names under
    /// which the arena and its heights are found.
    /// </summary>
    const string Yard = "templates/arenas/arena_yard.xml", Rock = "templates/arenas/Rock.xml", Pond = "templates/arenas/Pond.xml";

    /// <summary>
    /// The comments, the odd spacing and the element with "each" are deliberate. Storing must keep
    /// them, because the test compares the whole text. The part of the first comment before the
    /// colon becomes the arena's title.
    /// </summary>
    const string YardPage = """
        <!-- 後院: where nobody has fought yet. -->
        <Arena radius="7.5" cameras="CameraManager.prefab">
          <Object name="Light"><Light name="Sun" angles="36 -52 0"/><Atmosphere/><Light kind="Lamp" at="1 2 3"/></Object>
          <Object name="Ground"><Object style="ground"/></Object>
          <Object name="Effects"><Object each="1 0 0, 2 0 0" name="Smoke" at="{}"/><Object name="Petals"/></Object>
          <!-- What one climbs. -->
          <Object name="Heights">
            <Use template="Rock" at="0 0 3" angles="0 205 0"/>
            <Use template="Pond" at="2 0 0"/>   <!-- Deep. -->
            <Use template="Rock" at="0 0 -3"/>
          </Object>
          <Object name="Heroines"><Object at="-2 0 0" angles="0 90 0"/></Object>
          <Object name="Foes"><Object at="2 0 0" angles="0 -90 0"/></Object>
          <CameraData name="Camera" CameraStartRotation="20 0 0"/>
        </Arena>

        """;

    /// <summary>
    /// The box reaches from 0 to 1: its center is at 0.5 and it is 1 high. The title 石頭 comes from
    /// the comment, as in the arena.
    /// </summary>
    const string RockPage = """
        <!-- 石頭: one stands 1 high on it. -->
        <HeightObject>
          <collider height-level="MovableObject1" center="0 0.5 0" size="2 1 2"/>
          <Object/>
        </HeightObject>

        """;

    /// <summary>
    /// Has no comment, so the title falls back to the file name, "Pond".
    /// </summary>
    const string PondPage = """<HeightObject><collider center="0 -0.5 0" event-type="Terrain" utility-id="4"/><Object/></HeightObject>""";

    /// <summary>
    /// Edits an arena: moves, raises, adds and removes objects. The next battle must use the new arena, and the rest of the files must be unchanged.
    /// </summary>
    [Fact]
    public void NextBattleUsesEditedArena()
    {
        using var world = new World();
        using var bench = new Workbench("templates/CameraManager.xml");
        bench.Write(Yard, YardPage);
        bench.Write(Rock, RockPage);
        bench.Write(Pond, PondPage);
        world.Run(async () =>
        {
            // The pages must be written before this call; the searches below expect to find them.
            Assert.Empty(await ContentSources.TakeUp());
            Assert.Equal([("arena_yard", "後院")], OpenArena.FindAll());
            Assert.Equal([("Pond", "Pond"), ("Rock", "石頭")], OpenArena.FindHeights());
            var arena = new OpenArena((await OpenArena.Load("arena_yard"))!);
            // Things follow the order of the file, and both uses of Rock appear under the same
            // title.
            Assert.Equal(["石頭", "Pond", "石頭"], arena.Things.Where(static thing => thing.Part == ArenaPart.Heights).Select(static thing => thing.Title));
            Assert.False(arena.HasChanges);

            var (first, pond, enemy) = (arena.Things.First(static thing => thing.Title == "石頭"), arena.Things.First(static thing => thing.Title == "Pond"),
                arena.Things.First(static thing => thing.Part == ArenaPart.Foes));
            // The sum is not a neat decimal in binary, yet the file must get the short text 0.3.
            first.Object.Transform.Position = new Vector3(0.1f + 0.2f, 0, 3);
            // Layer and box belong to the template, unlike the position: the checks below expect
            // them in Rock.xml and the position in the arena's file. The new box is centered at 1
            // and 2 high, so its top is at 2, which agrees with the layer's new level.
            first.Object.Layer = Layers.GetIndex("MovableObject2");
            (first.Object.Get<BoxHDO>()!.center, first.Object.Get<BoxHDO>()!.size) = (Vector3.UnitY, new Vector3(2, 2, 2));
            arena.Spread(first);
            // Stored as -175, which is 185 - 360.
            enemy.Object.Transform.WorldAngles = new Vector3(0, 185, 0);
            arena.View.LengthDefault = 11;
            // Takes out one use of the template. Pond.xml itself must stay as it was, and so must
            // the comment behind the removed element.
            arena.Remove(pond);
            arena.AddHeight((await OpenArena.LoadHeight("Rock"))!, new Vector3(-5, 0, 0));
            arena.Things.First(static thing => thing.Title == "燈").Object.Transform.Position = new Vector3(1, 4, 3);
            // The element before this one creates two objects.
            var petals = arena.Things.First(static thing => thing.Title == "Petals").Object;
            // Petals is the second element in its group but the third object, so pairing elements
            // with objects by position would pick a Smoke here.
            Assert.Equal("Petals", petals.Name);
            petals.Transform.Position = new Vector3(0, 4, 0);
            Assert.True(arena.HasChanges);
            Assert.True(await arena.Store());
            Assert.False(arena.HasChanges);

            // Each Replace stands for one edit above, and everything else must match to the
            // character. Attributes that the page lacked, such as the position of Petals and
            // LengthDefault, are added behind the existing ones. The added Rock gets its own line
            // after the last use, with the same indentation.
            Assert.Equal(YardPage.Replace("at=\"0 0 3\"", "at=\"0.3 0 3\"").Replace("\n    <Use template=\"Pond\" at=\"2 0 0\"/>", "").Replace("\"0 -90 0\"", "\"0 -175 0\"").Replace("1 2 3", "1 4 3").Replace("\"Petals\"", "\"Petals\" at=\"0 4 0\"")
                .Replace("-3\"/>\n", "-3\"/>\n    <Use template=\"Rock\" at=\"-5 0 0\"/>\n").Replace("\"20 0 0\"", "\"20 0 0\" LengthDefault=\"11\""), bench.Read(Yard));
            // Two placements share this template, but the edit must appear in it once.
            Assert.Equal(RockPage.Replace("Object1", "Object2").Replace("0 0.5 0", "0 1 0").Replace("2 1 2", "2 2 2"), bench.Read(Rock));
            Assert.Equal(PondPage, bench.Read(Pond));

            // Save a second time. The lines of the file have moved since the arena was loaded.
            var ground = arena.Things.First(static thing => thing.IsGround).Object;
            (ground.Get<CylinderBattleCollider>()!.radius, arena.Setting.BattleRadius) = (9, 6.5f);
            Assert.True(await arena.Store());
            Assert.Contains("""<Object style="ground" radius="9"/>""", bench.Read(Yard));
            Assert.Contains("""<Arena radius="6.5" """, bench.Read(Yard));
            // Destroyed at once, because no frame passes before the next Store and the ground
            // should then have just the new box.
            ground.Get<BattleCollider>()!.DestroyNow();
            ground.Add<BoxBattleCollider>().size = new Vector3(20, 0, 20);
            // This is the Rock added earlier at -5 0 0. Its element was written by the first
            // Store, so the arena must be able to find and change elements that were not there
            // when it was loaded.
            arena.Things.Last(static thing => thing.Part == ArenaPart.Heights).Object.Transform.Position = new Vector3(-6, 0, 0);
            Assert.True(await arena.Store());
            Assert.Contains("\"-6 0 0\"", bench.Read(Yard));
            // The editor's arena is closed first, so that the terrain below is built from the
            // stored files.
            arena.Close();

            new SceneObject("Lighting").Add<BattleMapSetting>();
            var terrain = new Fight().Terrain;
            var yard = new BattleSceneData((await Assets.Load<CompletedBSAssetMenu>("arena_yard.asset"))!);
            terrain.InitBattleColliders(yard.GroundObject, yard.HDOsRoot);
            Assert.Equal(new Vector3(20, 0, 20), ((BoxBattleCollider)terrain.groundBattleCollider!).size);
            // Probes the moved Rock, the Rock that was never touched, the added one and the place
            // of the removed Pond. The first three give 2, the new top of the shared template; the
            // last gives 0, since nothing stands there any more.
            Assert.Equal([2, 2, 2, 0], new[] { new Vector3(0.3f, 0, 3), new(0, 0, -3), new(-6, 0, 0), new(2, 0, 0) }.Select(place => terrain.GetHeight(place)));
        });
    }

    /// <summary>
    /// Selects objects with the mouse and changes them in the panel. The cancel button restores the saved values, and closing the window asks about changes.
    /// </summary>
    [Fact]
    public void ChangesOfSelectedObjectCanBeReverted()
    {
        using var world = new World();
        world.Open("ArenaEditor", hasSources: true);
        world.Run(async () =>
        {
            var tool = Scenes.Find<ArenaEditor>()!;
            // The tool opens an arena by itself at the start. Waiting for it keeps that from
            // mixing with the call to Open below.
            await MainThread.Until(() => tool.Arena is not null);
            await tool.Open("arena_ferry");
            var boat = tool.Arena!.Things.First(static thing => thing.Title == "倒扣的船").Object;
            // Selecting by mouse must reach the boat itself, and selecting alone must not count as
            // a change.
            await Click(boat.Transform.Position + Vector3.UnitY);
            Assert.Same(boat, RTE.RunTimeEditor.activeObject);
            Assert.False(tool.HasChanges);
            var (place, turn) = (boat.Transform.Position, boat.Transform.Rotation);

            // Text that the author is still typing also counts as a change.
            Find<InputField>("Height/ColliderSet/Box/Size/X/InputField").Focus();
            InputFeed.Type("4");
            await MainThread.NextFrame();
            await MainThread.NextFrame();
            UnsavedChanges.Quit();
            await InputFeed.Tap("Sheet/No");

            // Values beyond the limits are cut, not refused: 250 becomes 12, and the turn of 200
            // becomes 180.
            await Type("Place/Rows/X/InputField", "250");
            Assert.Equal(12, boat.Transform.Position.X);
            await Type("Turn/Rows/Y/InputField", "200");
            Assert.Equal(180, boat.Transform.WorldAngles.Y, 0.01);
            // The choice sets two things together: the layer goes from 9 to 10 and the collider's
            // height from 1 to 2.
            Find<Dropdown>("Height/HDO/HeightSet/Dropdown").Value = 2;
            Assert.Equal((10, 2), (boat.Layer, boat.Get<BattleCollider>()!.GetHeight()));
            // The cylinder takes half of the box's width, 4 / 2 = 2. Going back must return the
            // full box, including its depth of 1.4, which a cylinder has no place for.
            Find<Dropdown>("Height/ColliderSet/ColliderType/Dropdown").Value = 1;
            Assert.Equal(2, boat.Get<CylinderHDO>()!.radius);
            Find<Dropdown>("Height/ColliderSet/ColliderType/Dropdown").Value = 0;
            Assert.Equal(new Vector3(4, 2, 1.4f), boat.Get<BoxHDO>()!.size);
            Find<Dropdown>("Height/ColliderSet/ColliderType/Dropdown").Value = 1;
            await Type("Height/ColliderSet/Cylinder/Radius/InputField", "3");
            Assert.Equal((3, 2), (boat.Get<CylinderHDO>()!.radius, boat.Get<BattleCollider>()!.GetHeight()));
            // Choosing a type adds the BattleEvent. Text that is not a number leaves its utilityID
            // at 0.
            Find<Dropdown>("Event/Rows/EventType/Dropdown").Value = 1;
            await Type("Event/Rows/Terrain/Utility/InputField", "many");
            Assert.Equal((BattleEventType.Terrain, 0), (boat.Get<BattleEvent>()!.type, boat.Get<BattleEvent>()!.utilityID));

            UnsavedChanges.Quit();
            await InputFeed.Tap("Sheet/No");
            Assert.False(Loop.IsQuitting);
            // Cancelling must undo every kind of edit made above: place, turn, layer, collider
            // shape and the added event, which has to be gone and not merely reset.
            await InputFeed.Tap("End/ButtonCancelChange");
            await MainThread.NextFrame();
            Assert.Equal((place, turn, 9), (boat.Transform.Position, boat.Transform.Rotation, boat.Layer));
            Assert.Equal(new Vector3(2.5f, 1, 1.4f), boat.Get<BoxHDO>()!.size);
            Assert.Null(boat.Get<BattleEvent>());
            Assert.False(tool.HasChanges);

            // The ground also shows the mark for changes: after a change of its collider, and after a change of the battle radius.
            var ground = tool.Arena!.Things.First(static thing => thing.IsGround);
            tool.Choose(ground);
            // None of these may count as a radius: one is no number, one parses as a float but is
            // unusable, and zero would leave no ground.
            foreach (var invalidText in (string[])["abc", "NaN", "0"])
            {
                await Type("Solid/Rows/Cylinder/Radius/InputField", invalidText);
                Assert.False(tool.changed.ActiveSelf);
            }
            await Type("Solid/Rows/Cylinder/Radius/InputField", "7");
            Assert.Equal(("7", 7, true), (Find<InputField>("Solid/Rows/Cylinder/Radius/InputField").Value, ground.Object.Get<CylinderBattleCollider>()!.radius, tool.changed.ActiveSelf));
            // The box encloses the cylinder: a radius of 7 gives 14 in width and depth.
            Find<Dropdown>("Solid/Rows/ColliderType/Dropdown").Value = 0;
            Assert.Equal(new Vector3(14, 1.5f, 14), ground.Object.Get<BoxBattleCollider>()!.size);
            await InputFeed.Tap("End/ButtonCancelChange");
            await MainThread.NextFrame();
            Assert.False(tool.changed.ActiveSelf);
            // Set directly, without a field of the panel, so the mark has to follow the arena's
            // state and not just the input.
            tool.Arena.Setting.BattleRadius++;
            await MainThread.NextFrame();
            Assert.True(tool.changed.ActiveSelf);
            await InputFeed.Tap("End/ButtonCancelChange");

            // A change of one field must not change the others. They show rounded values.
            ground.Object.Transform.LocalScale = new Vector3(1 / 3f);
            tool.Choose(ground);
            var scale = tool.size.GetBelow<MemberRow>()!.parts;
            // Nothing calls Leave on the first field, yet its 2 must reach X. The second field is
            // visited without typing, so Y must stay exactly 1/3 and not become the rounded text.
            scale[0].Focus();
            scale[0].SetQuietly("2");
            scale[1].Focus();
            scale[1].Leave();
            Assert.Equal(new Vector3(2, 1 / 3f, 1 / 3f), ground.Object.Transform.LocalScale);
            ground.Object.Transform.LocalScale = Vector3.One;

            // A change of the water's height must not change its collider.
            var water = tool.Arena!.Things.First(static thing => thing.Title == "淺水");
            water.Object.Transform.Position += Vector3.UnitY * 0.1f;
            tool.Choose(water);
            Assert.Equal(1, water.Object.Get<CylinderHDO>()!.height);

            // Selecting objects and visiting their fields must not change anything, in any arena.
            foreach (var (name, _) in OpenArena.FindAll())
            {
                await tool.Open(name);
                // The copies made by ToArray keep the loops valid even if choosing a thing or
                // leaving a field alters the lists.
                foreach (var thing in tool.Arena!.Things.ToArray())
                {
                    tool.Choose(thing);
                    foreach (var field in tool.page.GetAllBelow<InputField>().ToArray())
                    {
                        field.Focus();
                        field.Leave();
                    }
                    await MainThread.NextFrame();
                    Assert.False(tool.HasChanges || tool.changed.ActiveSelf, $"{thing.Title} in {name}");
                }
            }
            // The baker does not answer. After a while, the author can close the window.
            tool.Choose(tool.Arena!.Things[0]);
            // Gives the tool an unsaved change, so that closing has something to ask about.
            // Setting busy by hand then imitates a save that does not end.
            tool.Arena.Things[0].Object.Transform.Position += Vector3.UnitY;
            tool.busy!.ActiveSelf = true;
            UnsavedChanges.Quit();
            await InputFeed.Tap("Sheet/No");
            Assert.False(Loop.IsQuitting);
            tool.busy.ActiveSelf = false;
            // One call to Quit is answered twice: once while the tool is busy and again when it no
            // longer is. Neither "No" may end the program.
            await InputFeed.Tap("Sheet/No");
            Assert.False(Loop.IsQuitting);
            // Opening the arena again drops the unsaved move, which the check of HasChanges below
            // relies on.
            await tool.Open("arena_ferry");
            tool.figures.IsOn = false;
            tool.figures.IsOn = true;
            Assert.NotNull(Scenes.FindObject("PreviewCharacters"));
            // Remembered because ending the camera edit must bring the free camera back here. In
            // between it travels to the battle camera, and the delay gives it time to arrive.
            var seen = tool.free.Transform.Position;
            await InputFeed.Tap("Battle/Camera");
            await MainThread.Delay(2);
            Assert.Equal(tool.Arena.BattleCamera.Transform.Position.Y, tool.free.Transform.Position.Y, 0.01);
            Assert.False(tool.HasChanges);
            // Cut to the limit of 15. The edit is cancelled before the mode is ended, so no change
            // remains.
            await Type("CameraBaseData/SettingsGroup/Distance/DisMin/InputField", "99");
            Assert.Equal(15, tool.Arena.View.LengthMin);
            await InputFeed.Tap("RightBtnGroup/ButtonCancelChange");
            await InputFeed.Tap("RightBtnGroup/ButtonEndEdit");
            Assert.Equal((seen, false), (tool.free.Transform.Position, tool.HasChanges));

            // Looks in the sections of the panel first and then below the camera's root, so one
            // helper serves both. A path found in neither fails with a null reference.
            T Find<T>(string path) where T : Component => (tool.page.Child($"Sections/{path}") ?? tool.cameraRoot.Child(path))!.Get<T>()!;

            // The typed text replaces the old content of the field. Leave completes the edit, and
            // the last frame lets the panel react before the caller checks.
            async Task Type(string path, string text)
            {
                var field = Find<InputField>(path);
                field.Focus();
                InputFeed.Type(text);
                await MainThread.NextFrame();
                await MainThread.NextFrame();
                field.Leave();
                await MainThread.NextFrame();
            }

            // Moving, pressing and releasing each get their own frame, since a press and release
            // within one frame could go unnoticed. The point is projected with the free camera, so
            // it must be in that camera's view.
            async Task Click(Vector3 point)
            {
                var pixel = tool.free.WorldToScreen(point);
                InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
                await MainThread.NextFrame();
                InputFeed.Set(Key.MouseLeft, isDown: true);
                await MainThread.NextFrame();
                InputFeed.Set(Key.MouseLeft, isDown: false);
                await MainThread.NextFrame();
                await MainThread.NextFrame();
            }
        });
    }

    /// <summary>Each start position shows its own model, which follows it. After the highlighting ends, the model has its original material again.</summary>
    [Fact]
    public void EachStartPositionShowsItsOwnModel()
    {
        using var world = new World();
        GameContent.Open(hasSources: true);
        world.Run(async () =>
        {
            _ = new SceneObject("PreviewCharacters");
            var (characters, enemies) = (new SceneObject("Sabrels"), new SceneObject("Enemys"));
            // Both places have the number 1 on purpose: models must be kept per place, not per
            // number.
            var (first, second) = (Add(characters, 1), Add(characters, 1));
            Add(enemies, 9999);
            var preview = new BSEditorPreviewRenderer();
            await preview.Initialize();
            preview.SetupCharacter(characters.Transform, enemies.Transform);
            await Show(() => preview.GetCharacterPreviewModel(second) is not null);
            var (firstModel, secondModel) = (preview.GetCharacterPreviewModel(first)!, preview.GetCharacterPreviewModel(second)!);
            Assert.NotSame(firstModel, secondModel);

            second.Position = new Vector3(1, 0, 2);
            first.Object.ActiveSelf = false;
            var third = Add(characters, 1);
            // Waiting for the third model also gives the renderer passes in which to hide the
            // first model and move the second.
            await Show(() => preview.GetCharacterPreviewModel(third) is not null);
            Assert.Equal((false, second.Position), (firstModel.ActiveSelf, secondModel.Transform.Position));
            first.Object.ActiveSelf = true;
            await Show(() => firstModel.ActiveSelf);
            // Hiding a place must keep its model for later, not create a new one.
            Assert.Same(firstModel, preview.GetCharacterPreviewModel(first));

            var body = firstModel.Child("Root/Body")!.Get<SkinnedMeshRenderer>()!;
            // Kept to compare by reference at the end, when the highlighting has to hand back this
            // very material.
            var material = body.Material;
            preview.SetupBlendedTarget(first.Object, true);
            preview.DrawBlendedTarget();
            Assert.Equal("BSEditorBlendColor.shader", body.Material!.Shader.Name);
            first.Object.Get<IDNumber>()!.number = 2;
            // The new number needs another model. The condition also holds while that one is
            // missing, because null differs from firstModel too.
            await Show(() => preview.GetCharacterPreviewModel(first) != firstModel);
            // The target now has a different model, so this pass must give the old body its
            // material back.
            preview.DrawBlendedTarget();
            Assert.Same(material, body.Material);
            preview.Release();
            Assert.False(secondModel.ActiveSelf);

            // Draws after each frame, and at least once even if the condition already holds,
            // because the renderer updates its models in these passes.
            async Task Show(Func<bool> condition)
            {
                do
                {
                    await MainThread.NextFrame();
                    preview.DrawCharactersPreview();
                }
                while (!condition());
            }
        });

        // Returns the Transform, since the renderer looks up its models by it.
        static Transform Add(SceneObject group, int number)
        {
            var place = new SceneObject("Place", group);
            place.Add<IDNumber>().number = number;
            return place.Transform;
        }
    }

    /// <summary>The files for a match server must contain the positions of the units and objects in the arena.</summary>
    [Fact]
    public void ExportedArenaContainsAllPositions()
    {
        using var world = new World();
        GameLayers.Define();
        var exporter = new BSEditorJsonExporter();
        var arena = new SceneObject("arena_yard");
        // Fails twice for different reasons: first no folder is set, then the folder is set but
        // its subfolders do not exist. The exporter does not create them.
        Assert.Throws<DirectoryNotFoundException>(() => exporter.CreatBSJsonFile(arena, "arena_yard"));
        Settings.Set(BSEditorJsonExporter.FolderSetting, DataFolder.Path);
        Assert.Throws<DirectoryNotFoundException>(() => exporter.CreatBSJsonFile(arena, "arena_yard"));
        Directory.CreateDirectory(BSEditorJsonExporter.MapFolder);
        Directory.CreateDirectory(BSEditorJsonExporter.HDOFolder);

        new SceneObject("Lighting", arena).Add<BattleMapSetting>().BattleRadius = 7.5f;
        var characters = new SceneObject("Characters", arena);
        // The number in the name decides the slot: Player1 goes to index 0 and Enemy5 to index 9,
        // behind five player slots.
        Place(new SceneObject("Player1", new SceneObject("Sabrels", characters)), new Vector3(-2.1f, 0, 0), -90);
        Place(new SceneObject("Enemy5", new SceneObject("Enemys", characters)), new Vector3(1, 0, 1 / 3f), 0);
        var drum = new SceneObject("Drum", new SceneObject("HDO Placement", arena));
        Place(drum, new Vector3(0, 0, 3), 45);
        new CustomCollider { colliderType = ColliderType.Cylinder, center = Vector3.UnitY, radius = 0.5f, height = 2 }.AddTo(drum);
        // An object without any of the expected children must not make the export fail. The second
        // call writes to the same name and must replace that result.
        exporter.CreatBSJsonFile(new SceneObject("other"), "arena_yard");
        exporter.CreatBSJsonFile(arena, "arena_yard");
        exporter.CreatHDOJsonFile(drum, "Drum");

        using var map = File.OpenText(BSEditorJsonExporter.MapFolder + "arena_yard.json");
        var exportedMap = WireFormat.Read<PVPBattleMapData>(map)!;
        // Ten slots exist, but two units were placed, so the other eight must be null and not left
        // out; otherwise the indexes would shift.
        Assert.Equal((7.5f, 10, 2), (exportedMap.radius, exportedMap.characterPosList.Count, exportedMap.characterPosList.Count(static place => place is not null)));
        // The yaw of -90 is exported as 270. The third of a unit in the next check must survive
        // the text without rounding.
        Assert.Equal((new Vector3(-2.1f, 0, 0), 270), (exportedMap.characterPosList[0]!.position, exportedMap.characterPosList[0]!.rotation));
        Assert.Equal((new Vector3(1, 0, 1 / 3f), 0), (exportedMap.characterPosList[9]!.position, exportedMap.characterPosList[9]!.rotation));
        Assert.Equal(("Drum", new Vector3(0, 0, 3), 45), (exportedMap.movableObjectPosList[0].name, exportedMap.movableObjectPosList[0].position, exportedMap.movableObjectPosList[0].rotation));
        // Compares the exact text, so the order of the properties counts as well. For a cylinder,
        // x of colliderSize holds the radius, y the height, and z stays 0.
        Assert.Equal("""{"name":"Drum","colliderType":1,"colliderCenter":{"x":0.0,"y":1.0,"z":0.0},"colliderSize":{"x":0.5,"y":2.0,"z":0.0},"eventType":0,"eventTiming":0,"eventUtilityID":0}""",
            File.ReadAllText(BSEditorJsonExporter.HDOFolder + "Drum.json"));

        static void Place(SceneObject placed, Vector3 at, float yaw)
            => (placed.Transform.Position, placed.Transform.WorldAngles) = (at, new Vector3(0, yaw, 0));
    }
}
