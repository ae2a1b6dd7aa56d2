/*
 * Checks the sprite lookups of GameUISystem against the shipped content, and its detection of taps
 * beside a pop-up. The component sits on a plain scene object, so the tests call its methods
 * themselves: the sprite test awaits both loading methods before the lookups, and Touch runs the
 * close detection once after each change of the pointer. Counters show how often a close callback
 * has run, with 100 added by those that must stay silent.
 */
namespace Kelto.Tests;

public sealed class GameUISystemTests : IDisposable
{
    readonly World world = new();
    readonly GameUISystem ui = new SceneObject("Root").Add<GameUISystem>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void SharedSpritesAreAvailableAfterLoading()
    {
        Content.Open(Content.FindShippedFolder());
        // Before loading, a lookup returns null instead of throwing.
        Assert.Null(ui.GetWeaponTypeSprite(WeaponType.Pole));
        world.Run(async () =>
        {
            await Task.WhenAll(CurrencyPreset.Instance.InitializeAsync(), ExpTypePreset.Instance.InitializeAsync());
            await Task.WhenAll(ui.InitSprite_Login(), ui.InitSprite());
        });

        Assert.All(Enum.GetValues<WeaponType>(), type => Assert.NotNull(ui.GetWeaponTypeSprite(type)));
        Assert.All(Enum.GetValues<FiveElements>(), element => Assert.NotNull(ui.GetFiveElementSprite(element)));
        Assert.All(Enumerable.Range(1, 5), element => Assert.NotNull(ui.GetAccessoryFEIconSprite((FiveElements)element)));
        Assert.All(Enumerable.Range(2, 4), rarity => Assert.NotNull(ui.GetSpaRatitySprite(rarity)));
        Assert.All([Currency.Coin, Currency.Crystal, Currency.Ore], currency => Assert.NotNull(ui.GetCurrencySprite(currency)));
        Assert.All(ExpTypePreset.Instance.Datas, row => Assert.NotNull(ui.GetExpSprite((ExpType)row.ID)));
        Assert.All(["btn_a", "main_mail_title_on", "main_mail_title_off", "ch_soul_used", "ch_soul_gsuccess"], key => Assert.NotNull(ui.GetCommonSprite(key)));
        Assert.True(ui.GetUsedStateSprite(true) != ui.GetUsedStateSprite(false) && ui.GetFurnitureBGSprite(true) != ui.GetFurnitureBGSprite(false));
        Assert.True(ui.GetRefromSprite("UI_0025_30_02_off") is { } offSprite && ui.GetRefromSprite("UI_0025_30_02") is { } onSprite && onSprite != offSprite);
        // HorsePython shares the picture of Null.
        Assert.Equal(ui.GetWeaponTypeSprite(WeaponType.Null), ui.GetWeaponTypeSprite(WeaponType.HorsePython));
        // Index i holds the background for rarity i - 3, from -3 to 8. The next assertion expects
        // five pictures: -3 looks like 0, 1 like 2, and 5 like 8, so values outside the range get
        // the picture at its end and never null.
        var backgrounds = Enumerable.Range(-3, 12).Select(ui.GetItemSlotRarityBGSprite).ToList();
        Assert.True(backgrounds.Distinct().Count() == 5 && backgrounds[0] == backgrounds[3] && backgrounds[4] == backgrounds[5] && backgrounds[8] == backgrounds[11] && !backgrounds.Contains(null));
        // These pictures are loaded on request, so their tasks have to be awaited within the
        // world's loop.
        world.Run(async () => Assert.DoesNotContain(null, await Task.WhenAll(
        [
            .. Enumerable.Range(1, 6).Select(ResourceTools.GetCharacterBg),
            .. new[] { true, false }.SelectMany(isOn => Enumerable.Range(0, 6).Select(strategy => ResourceTools.GetAiStretegySprite((AiStrategy)strategy, isOn))
                .Append(ResourceTools.GetFlowerSprite(isOn))),
        ])));
        // The chain is null just when all three lookups are: these values have no picture.
        Assert.Null(ui.GetCurrencySprite(Currency.Cash) ?? ui.GetSpaRatitySprite(1) ?? ui.GetAccessoryFEIconSprite(FiveElements.Null));
    }

    /// <summary>Each step is the position where the pointer is pressed or released, in turn. The pop-up is in the middle of the screen.</summary>
    [Theory]
    [InlineData("outside outside", 1)]
    [InlineData("outside outside outside outside", 1)]
    [InlineData("outside inside", 0)]
    [InlineData("inside outside", 0)]
    [InlineData("outside inside outside outside", 1)]
    public void TapBesidePopUpClosesItOnce(string steps, int expected)
    {
        var popUp = Screens.Canvas().AddChild<Image>("popUp", 0, 0, 200, 200);
        var closed = 0;
        ui.RegisterCloseDetect(null, popUp.Rect, () => closed++);
        // With no area to compare against, this registration must not react. A single call would
        // raise the count by 100.
        ui.RegisterCloseDetect(null, new List<RectTransform>(), () => closed += 100);
        var isDown = false;
        // Flipping isDown makes the steps press and release in turn. In "outside inside outside
        // outside", the first pair ends on the pop-up and closes nothing, and the second closes
        // it. After that the registration is used up, so four steps outside still give 1.
        foreach (var step in steps.Split(' ')) Touch(step == "inside" ? 960 : 100, isDown = !isDown);
        Assert.Equal(expected, closed);
    }

    [Fact]
    public void NewPopUpStaysOpenWhenTapClosesPreviousOne()
    {
        var closed = 0;
        ui.RegisterCloseDetect(() => closed++);
        Touch(100, true);
        // Registered between press and release, as when the press itself opens a new pop-up. The
        // release belongs to the earlier press, so neither callback may run.
        ui.RegisterCloseDetect(() => closed += 100);
        Touch(100, false);
        Assert.Equal(0, closed);
    }

    void Touch(float x, bool isDown)
    {
        InputFeed.MovePointer(new Vector2(x, 540));
        InputFeed.Set(Key.MouseLeft, isDown);
        // The step lets the world take in the input before the detection looks at it.
        world.Step();
        ui.ClickCloseDetection();
    }
}
