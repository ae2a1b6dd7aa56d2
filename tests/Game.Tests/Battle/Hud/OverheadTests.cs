/*
 * Checks what appears above units' heads, either in a running game client or with single widgets
 * in a bare World. The client tests begin a turn, place units with Show, trigger a display and let
 * frames pass before they measure it. The widget tests hand rectangles, numbers or effect lists
 * directly to the code that places or formats them. Show takes fractions of the screen, whereas
 * rectangles use canvas units with the origin in the middle.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

/// <summary>Tests for everything that is displayed above the heads of units: health bars, status effects and damage numbers.</summary>
public sealed class OverheadTests
{
    /// <summary>
    /// Left, bottom, width and height around a centre at zero: X runs from -960 to 960 and Y,
    /// growing upwards, from -540 to 540.
    /// </summary>
    static readonly Rect screen = new(-960, -540, 1920, 1080);

    [Fact]
    public void StatusEffectsAreAboveUnitUnlessPortraitShowsThem() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var (actor, ally) = (Manager.Fight.nowActionCharacter!, Manager.Fight.Characters.SabrelAliveList.Last(static unit => unit != Manager.Fight.nowActionCharacter));
        foreach (var unit in (Character[])[actor, ally])
        {
            unit.buffList.Clear();
            unit.buffList.Add(new Utility(new UtilityPreset { icon = "state_attack_up" }, 0));
            foreach (var turns in (int[])[1, 3, 2]) unit.buffList.Add(new Utility(new UtilityPreset { icon = "state_poisoned", duration = turns, updateTiming = "RoundTurn" }, 0));
            unit.Appearance.hpObject!.SetBuffs();
        }
        await game.Frames(2);
        // Four effects give one text: the three poisonings show the longest duration, which is
        // neither first nor last in the list, and the effect without a duration adds none.
        Assert.Equal(["3"], GetIconTexts(ally.Appearance.hpObject!.buffShelf));
        Assert.Empty(GetIconTexts(actor.Appearance.hpObject!.buffShelf));
    });

    [Fact]
    public void HealthBarAvoidsElementWheelOrLeavesScreenWithUnit() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var ally = Manager.Fight.Characters.SabrelAliveList.Last(static unit => unit != Manager.Fight.nowActionCharacter);
        // Canvas positions start in the middle, so half the width is the right edge. At 0.96 the
        // bar has to stay 246 units inside it; at 1.2 the bar has to leave with the unit instead
        // of being held at the edge.
        var edge = Scenes.FindObject("HpUI")!.Rect.Size.X / 2;
        Assert.InRange(await SeeAt(0.96f), 0, edge - 246);
        Assert.True(await SeeAt(1.2f) > edge);

        async Task<float> SeeAt(float across)
        {
            await Show(game, ally, new Vector2(across, 0.9f));
            return ally.Appearance.hpObject!.Area.Center.X;
        }
    });

    [Fact]
    public void HealthBarDoesNotCoverMarksOfDamageNumber() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        Character[] pair = [.. Manager.Fight.Characters.SabrelAliveList.Where(static unit => unit != Manager.Fight.nowActionCharacter).Take(2)];
        var ally = pair[0];
        // The health bar of the second unit pushes that of the first one aside. The greater the height, the less space is left above the health bars.
        foreach (var height in (float[])[0.66f, 0.68f, 0.7f, 0.74f])
        {
            await Show(game, pair[1], new Vector2(0.53f, height));
            await Show(game, ally, new Vector2(0.5f, height));
            Core.GetUI<DamageTextUI>()!.ShowDamageText(new ProcessedData(ally, ally.GetMaxHp() / 3, counterAttackType: CounterAttackType.CounterAttack));
            await game.Until(static () => Scenes.FindObject("CounterAttackImage/Word") is not null);
            await game.Frames(5);
            var (word, bar) = (Scenes.FindObject("CounterAttackImage/Word")!.Rect.GetScreenArea(), ally.Appearance.hpObject!.frameImage.Object.Rect.GetScreenArea());
            Assert.False(word.Touches(bar), $"At {height} {word} touches {bar}.");
            // This label has to be gone first; otherwise the wait in the next round would find it
            // at once and measure an old position.
            await game.Until(static () => Scenes.FindObject("CounterAttackImage/Word") is null);
        }
    });

    [Fact]
    public void LabelMovesTogetherWithItsNumber() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        Character[] pair = [.. Manager.Fight.Characters.SabrelAliveList.Where(static unit => unit != Manager.Fight.nowActionCharacter).Take(2)];
        await Show(game, pair[0], new Vector2(0.5f, 0.5f));
        await Show(game, pair[1], new Vector2(0.75f, 0.5f));
        // Just the second unit's hit is critical, so the "CriticalImage" found below belongs to
        // its number.
        foreach (var unit in pair) Core.GetUI<DamageTextUI>()!.ShowDamageText(new ProcessedData(unit, unit.GetMaxHp() / 3, isCri: unit == pair[1]));
        await game.Until(static () => Scenes.FindObject("CriticalImage/Word") is not null);
        await game.Frames(5);
        // Move the second unit, so that its number covers the first one.
        pair[1].model!.Transform.Position = pair[0].model!.Transform.Position - Vector3.UnitY;
        await game.Frames(1);
        var label = Scenes.FindObject("CriticalImage")!;
        // Label and digits share a parent, so their anchored heights are comparable. The 12f below
        // is a tolerance in canvas units, not a number of decimals.
        var number = label.Transform.Parent!.Object.Child("DamageText")!;
        Assert.Equal(number.Rect.AnchoredPosition.Y, label.Rect.AnchoredPosition.Y, 12f);
        var heights = Scenes.FindAll<Figures>().Select(static figures => figures.Rect.AnchoredPosition.Y).ToList();
        Assert.True(heights.Max() - heights.Min() > 100, $"The second number covers the first one. Their heights are {string.Join(" and ", heights)}.");
    });

    [Fact]
    public void NumberKeepsItsPlaceWhenEarlierNumberDisappears() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var unit = Manager.Fight.Characters.SabrelAliveList.First(static unit => unit != Manager.Fight.nowActionCharacter);
        await Show(game, unit, new Vector2(0.5f, 0.5f));
        foreach (var damage in (float[])[111, 222, 333, 444])
        {
            Core.GetUI<DamageTextUI>()!.ShowDamageText(new ProcessedData(unit, damage, isCri: damage == 222, counterAttackType: damage == 444 ? CounterAttackType.CounterAttack : 0));
            await game.Frames(6);
        }
        var last = Scenes.FindAll<Figures>().First(static figures => figures.Value == "444");
        var positions = new List<Vector2>();
        // Records one position per frame until the last number is deactivated. Pairing the list
        // with itself shifted by one compares neighbouring frames, so a jump of more than 20 units
        // when an earlier number vanishes fails.
        for (; last.Object.ActiveInHierarchy; await game.Frames(1)) positions.Add(last.Rect.AnchoredPosition);
        Assert.True(positions[0].Length() > 200, "The number has not moved aside to avoid earlier ones.");
        Assert.All(positions.Zip(positions.Skip(1)), static pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second), 0, 20));
    });

    [Fact]
    public void DamageNumberDisappearsWhenCameraLeavesItsTarget() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var unit = Manager.Fight.Characters.SabrelAliveList.First(static unit => unit != Manager.Fight.nowActionCharacter);
        await Show(game, unit, new Vector2(0.5f, 0.5f));
        Core.GetUI<DamageTextUI>()!.ShowDamageText(new ProcessedData(unit, damage: 111));
        await game.Frames(5);
        var number = Scenes.FindAll<Figures>().First(static figures => figures.Value == "111").Object.Get<Group>()!;
        Assert.Equal(1, number.Alpha);
        var camera = Core.GetSystem<BattleCameraSystem>()!.MainCamera.Transform;
        // The first position is behind the camera, where a plain projection would mirror the point
        // back onto the screen. The second is 5 units ahead but 20 to the right, about 76 degrees
        // off the view direction.
        foreach (var position in (Vector3[])[camera.Position - camera.Forward * 5, camera.Position + camera.Forward * 5 + camera.Right * 20])
        {
            unit.model!.Transform.Position = position;
            await game.Frames(1);
            Assert.Equal(0, number.Alpha);
        }
    });

    [Fact]
    public void TooManyStatusEffectIconsAreShownInPages()
    {
        using var world = new World();
        var shelf = new SceneObject("Shelf").Add<BattleInfoUIBuffShelf>();
        shelf.template = new SceneObject("Sign", shelf.Object);
        shelf.template.Add<Image>();
        new SceneObject("duration", shelf.template).Add<Text>();
        var unit = new SmallFight().AddCompanion();
        for (var i = 1; i <= 4; i++)
            unit.buffList.Add(new Utility(new UtilityPreset { icon = i == 2 ? "" : "icon", duration = i, updateTiming = "RoundTurn" }, 0));
        // Two icons fit on a page, so 1 and 3 form the first page and 4 the second. After 65
        // frames the second page shows, after 125 the first again.
        shelf.Init(2);
        shelf.SetBuffs(unit.buffList);
        Assert.Equal(["1", "3"], GetIconTexts(shelf));
        world.Step(65);
        Assert.Equal(["4"], GetIconTexts(shelf));
        world.Step(60);
        Assert.Equal(["1", "3"], GetIconTexts(shelf));
        // This leaves 3 and 4, which fit on one page, so both still have to be visible 65 frames
        // later.
        unit.buffList.RemoveRange(0, 2);
        shelf.SetBuffs(unit.buffList);
        world.Step(65);
        Assert.Equal(["3", "4"], GetIconTexts(shelf));
    }

    /// <summary>
    /// Alpha rises linearly between the limits: 3.5 between 3 and 4 gives (3.5 - 3) / (4 - 3) =
    /// 0.5. Equal limits would make that a division by zero, so the rows ask for a hard step there:
    /// 0 at 2.9 and 1 at 3.
    /// </summary>
    [Theory]
    [InlineData(2.9f, 3, 4, 0)]
    [InlineData(3.5f, 3, 4, 0.5f)]
    [InlineData(4, 3, 4, 1)]
    [InlineData(2.9f, 3, 3, 0)]
    [InlineData(3, 3, 3, 1)]
    [InlineData(1, -2, -1, 1)]
    public void HealthBarsNearCameraFade(float distance, float min, float max, float alpha)
        => Assert.Equal(alpha, HpUI.GetAlpha(distance, min, max), 3);

    /// <summary>
    /// Halves go to the even neighbour, so 12.5 becomes 12 but 13.5 becomes 14. Negative damage is
    /// shown as a gain, with a plus sign.
    /// </summary>
    [Theory]
    [InlineData(12.6f, "13")]
    [InlineData(12.5f, "12")]
    [InlineData(13.5f, "14")]
    [InlineData(-180, "+180")]
    public void DamageIsRoundedToWholeNumbers(float damage, string text) => Assert.Equal(text, DamageTextUI.FormatDamage(damage));

    [Fact]
    public void DamageNumbersDoNotOverlapOrLeaveScreen()
    {
        var taken = new List<Rect>();
        // The wishes overlap, and 0 occurs twice. Each result joins the taken list before the next
        // search, so later rectangles give way to earlier ones. Above them 20 units are left, too
        // few for stacking upwards.
        foreach (var x in (float[])[0, 60, 0, -90, 30])
        {
            taken.Add(FreeArea.FindNearest(new Rect(x, 420, 130, 100), taken, screen)!.Value);
        }
        Assert.All(taken, area => Assert.True(screen.Contains(area.Min) && screen.Contains(area.Max) && taken.TrueForAll(other => other == area || !area.Touches(other))));
    }

    [Fact]
    public void DamageNumberCoversMarksOfOthersRatherThanLeavingItsTarget()
    {
        using var world = new World();
        var (wanted, digits) = (new Rect(0, 0, 200, 100), new Rect(0, 0, 200, 60));
        var otherDigits = new Rect(50, 50, 200, 60);
        // The other number's whole area spans -400 to 600 by -300 to 400, so clearing it would
        // take a move of at least 400 units. Its digits alone are cleared by moving down 10. The
        // expected move of at most 200 therefore keeps the digits apart but lets the marks
        // overlap.
        var area = CreateNumber().Avoid(wanted, digits, panels: [], bars: [], [(new Rect(-400, -300, 1000, 700), otherDigits)], screen);
        Assert.InRange(Vector2.Distance(area.Min, wanted.Min), 1, 200);
        Assert.False(new Rect(area.Min, digits.Size).Touches(otherDigits));
    }

    [Fact]
    public void DamageNumberKeepsItsDistanceFromTargetWhileCameraShakes()
    {
        using var world = new World();
        var number = CreateNumber();
        // There is no room above the earlier number, because the target is near the upper edge of the screen.
        var distances = ((float[])[0, -40, 30, -20, 10]).Select(shake =>
        {
            // Unshaken, the wanted area reaches up to 570, which is 30 over the edge, and the
            // earlier number lies directly below it. A shake of 30 makes that 60 over, so the
            // offset from the wanted place has to change a little.
            var (wanted, earlier) = (new Rect(0, 390 + shake, 400, 180), new Rect(100, 330 + shake, 200, 60));
            return number.Avoid(wanted, digits: wanted, panels: [], bars: [], [(earlier, earlier)], screen).Min - wanted.Min;
        }).ToList();
        // The number must stay inside the screen, so it does not follow the whole movement.
        Assert.All(distances, distance => Assert.InRange(Vector2.Distance(distance, distances[0]), 0, 40));
    }

    [Fact]
    public void NewDamageNumberAvoidsHealthBarsOfOtherUnits()
    {
        using var world = new World();
        // The bar lies almost wholly inside the wanted area. It does not belong to the number's
        // unit, so it has to be avoided completely.
        var (wanted, bar) = (new Rect(0, 0, 200, 100), new Rect(50, 50, 168, 48));
        Assert.False(CreateNumber().Avoid(wanted, digits: wanted, panels: [], bars: [bar], numbers: [], screen).Touches(bar));
    }

    [Fact]
    public void DamageNumberCoversOwnHealthBarRatherThanLeavingItsTarget()
    {
        using var world = new World();
        var unit = new SmallFight().AddCompanion();
        var bar = SceneObject.Unplaced("bar", isRect: true).Add<HpObject>();
        (bar.forecast, unit.Appearance.hpObject) = (new SceneObject("forecast") { ActiveSelf = false }.Add<Figures>(), bar);
        bar.Object.Rect.AnchoredPosition = new Vector2(0, 240);
        // The mark "critical" above the digits needs the space up to the upper edge of the screen.
        var (wanted, digits) = (new Rect(-240, 210, 480, 364), new Rect(-240, 310, 480, 166));
        var area = CreateNumber(unit).Avoid(wanted, digits, panels: [], bars: [bar.Area], numbers: [], screen);
        Assert.InRange(Vector2.Distance(area.Min, wanted.Min), 1, 200);
    }

    /// <summary>
    /// Without a given unit the number belongs to a fresh companion, so bars passed to Avoid count
    /// as those of others.
    /// </summary>
    static DamageTextContent CreateNumber(Character? unit = null) => new(unit ?? new SmallFight().AddCompanion(), new SceneObject("number"), new DamageTextUI(), maxScale: 1);

    /// <summary>Moves a unit so that its head appears at a position on the screen.</summary>
    /// <param name="position">Position on the screen, as fractions (0 to 1) of its width and height.</param>
    static async Task Show(GameClient game, Character unit, Vector2 position)
    {
        var ray = Core.GetSystem<BattleCameraSystem>()!.MainCamera.ScreenToRay(Screen.Size * position);
        // Goes 12 times the ray's direction into the scene, then down by the height of the health
        // bar's anchor above the model's origin, so that the anchor and not the feet meets the
        // chosen screen point.
        unit.model!.Transform.Position = ray.Origin + ray.Direction * 12 - Vector3.UnitY * (unit.Appearance.GetHpPosition().Y - unit.model.Transform.Position.Y);
        await game.Frames(30);
    }

    /// <summary>
    /// Texts in inactive objects are left out, so icons on hidden pages do not count.
    /// </summary>
    static IEnumerable<string> GetIconTexts(BattleInfoUIBuffShelf shelf)
        => shelf.Object.GetAllBelow<Text>().Where(static text => text.Object.ActiveInHierarchy).Select(static text => text.Value);
}
