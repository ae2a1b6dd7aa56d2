/*
 * Opens gallery scenes and operates their widgets, figures and table rows as a player would. Each
 * test creates its own World, sends input through it, and then reads the resulting texts and
 * states from the scene. The steps within a test build on each other, since tabs, dialogs and
 * counts keep their state. Find and Text do the lookups and fail with the path if an object is
 * missing.
 */
namespace Kelto.Tests;

/// <summary>The widgets as content dresses and wires them.</summary>
public class GalleryTests
{
    [Fact]
    public void EveryWidgetAnswersThePlayer()
    {
        using var world = new World();
        world.Open("Gallery");
        world.Step(3);

        var knob = Find("Music/Slider").Get<Slider>()!.Knob!.GetScreenCenter();
        // Drag leaves the mouse button down, so ReleaseMouse must follow before the next tap.
        world.Drag(knob, knob - new Vector2(150, 0));
        world.ReleaseMouse();
        Assert.Equal("30%", Text("Music/Value"));

        Tap("Widgets/Sort");
        Tap("Sort/List/Row(Clone)");
        Tap("Widgets/Sort");
        Tap(Find("Sort/List").Transform.Children[^1].Object);
        Assert.Equal("依取得順序", Text("Sort/Label"));
        Tap("Widgets/Search");
        InputFeed.Type("洛寒汀");
        world.Step();
        Assert.Equal("洛寒汀", Text("Search/Area/Label"));
        Tap("Quality/High");
        // Tapping the third toggle must also switch the other two off.
        Assert.Equal([false, false, true], Find("Quality").GetAllBelow<Toggle>().Select(toggle => toggle.IsOn));

        var letters = Find("Letters").Get<ScrollView>()!;
        // At position zero the last row must be letter 60. The steps let the list update before it
        // is read.
        letters.Position = Vector2.Zero;
        world.Step(3);
        Assert.Equal("第 60 封", letters.Content.Children[^1].Object.Child("Note")!.Get<Text>()!.Value);

        Tap("Tabs/文字");
        Assert.True(Find("Paper").Child("Texts")!.ActiveSelf && !Find("Paper").Child("Widgets")!.ActiveSelf);
        Tap("Buttons/Open");
        world.Step(10);
        // Without a second point, Drag just holds the button down on Plus. The count reads 2 after
        // 24 steps, and the next 66 must bring it to between 15 and 25, so it rises faster the
        // longer the button is held.
        world.Drag(Find("Amount/Plus").Rect.GetScreenCenter());
        world.Step(24);
        Assert.Equal("2", Text("Amount/Number/Area/Label"));
        world.Step(66);
        // The exact count may vary within the range, so the price is computed from the count read
        // here. With 20, one more tap gives 21 * 300 = 6300.
        var count = int.Parse(Text("Amount/Number/Area/Label"));
        Assert.InRange(count, 15, 25);
        world.ReleaseMouse();
        Tap("Amount/Plus");
        Assert.Equal($"{(count + 1) * 300}", Text("Price/cost"));
        Tap("Amount/Most");
        Assert.Equal(("99", false), (Text("Amount/Number/Area/Label"), Find("Amount/Plus").Get<Button>()!.Interactable));
        // The dialog is still open, so this tap must not change the tab. The same tap works after
        // Yes has closed it.
        Tap("Tabs/元件");
        Assert.False(Find("Paper").Child("Widgets")!.ActiveSelf);
        Tap("Dialog/Window/Answers/Yes");
        Tap("Tabs/元件");
        Assert.True(Find("Paper").Child("Widgets")!.ActiveSelf);

        Tap("Tabs/翻頁");
        Tap("Slides/Left");
        Tap("Letters/同伴的信");
        world.Step(20);
        Assert.Equal("月下歸途", Text("Slides/Shape/Slides/Plain/Title"));
        // Setting Y to 0 leaves only X to compare, which must be 1 once the slide has come to
        // rest.
        Assert.Equal(Vector2.UnitX, Find("Slides/Shape/Slides/Plain").Rect.AnchorMax with { Y = 0 });
        Assert.Equal("btn_g", Find("Letters/同伴的信").Get<Image>()!.Sprite!.Name);

        Tap("Tabs/小物");
        Tap("Content/半山茶");
        Assert.Equal("半山茶", Text("Rewards/Label/Text"));
        Tap("Speech");
        // Scenes.FindObject is used directly because the label must be gone, and Find would throw.
        Assert.Null(Scenes.FindObject("Rewards/Label"));
        Assert.Equal("渡口的燈昨夜又亮了..", Find("Letters").Transform.Children[0].Object.Child("Title")!.Get<Text>()!.Value);

        // Accepts a path or a SceneObject, so that rows without a unique path can be tapped as
        // well.
        void Tap(object target) => world.Tap((target as SceneObject ?? Find((string)target)).Get<Component>()!);
    }

    [Fact]
    public void EveryFigureMovesAsTapped()
    {
        using var world = new World();
        world.Open("Movements");
        world.Run(static () => MainThread.Until(static () => Find("Portraits").GetAllBelow<Toggle>().Any(static portrait => portrait.IsOn)));
        // ToList fixes the set of portraits before the taps change the scene.
        foreach (var portrait in Find("Portraits").GetAllBelow<Toggle>().ToList())
        {
            world.Tap(portrait);
            // Index 1 is the second movement in the list, and its state must be Stand02 for each
            // figure.
            world.Tap(Find("Movements/Viewport/Content").Transform.Children[1].Object.Get<Button>()!);
            world.Step();
            Assert.Equal("Stand02", Scenes.Find<Animator>()!.State().Name);
        }
    }

    [Fact]
    public void GalleriesShowAllRowsOfTheTables()
    {
        using var world = new World();
        world.Open("Furniture");
        world.Run(static () => MainThread.Until(static () => Names().Any()));
        // Keeps the names of the first tab, because the other tab shows different rows. Both lists
        // together, sorted, must equal the table, so a missing row fails as much as one shown
        // twice.
        var names = Names();
        world.Tap(Find("Tabs/房間").Get<Toggle>()!);
        world.Run(static () => MainThread.Until(static () => Names().Any()));
        Assert.Equal(FurniturePreset.Instance.Datas.Select(static row => row.name).Order(), names.Concat(Names()).Order());

        // The table must be loaded before its Length is used as the number of expected children.
        world.Run(static () => SabrelPreset.Instance.InitializeAsync());
        world.Open("Figures");
        world.Run(static () => MainThread.Until(static () => Find("Battle").Transform.Children.Count >= SabrelPreset.Instance.Length));
        world.Run(static () => EnemyPreset.Instance.InitializeAsync());
        world.Tap(Find("Tabs/對手").Get<Toggle>()!);
        world.Run(static () => MainThread.Until(static () => EnemyPreset.Instance.Datas.All(static row => Scenes.FindObject(row.prefab) is not null)));

        static List<string> Names() => [.. Scenes.FindAll<Text>().Where(static text => text.Object.Name.EndsWith("Name(Clone)", StringComparison.Ordinal)).Select(static text => text.Value)];
    }

    static SceneObject Find(string path) => Scenes.FindObject(path) ?? throw new InvalidOperationException($"There is no {path}.");

    static string Text(string path) => Find(path).Get<Text>()!.Value;
}
