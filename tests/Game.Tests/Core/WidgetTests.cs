/*
 * Drives UI widgets with simulated drags, taps and frames and checks where they come to rest:
 * slides, tabs, pages, masks, panels, vertical text and animated images. Each test builds its
 * widgets under the canvas of its own instance, acts on them through the world, and compares
 * positions, sprites, colours or alphas. The number of steps between action and assertion matters:
 * a few steps catch an animation under way, and more let it end.
 */
namespace Kelto.Tests;

public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// Half of 1920 x 1080, the point from which the slide show tests begin their drags.
    /// </summary>
    static readonly Vector2 middle = new(960, 540);

    readonly World world = new();
    readonly Canvas canvas = Screens.Canvas();

    public void Dispose() => world.Dispose();

    /// <summary>There are five slides, and the second is visible. Swiping to the right shows the one on its left.</summary>
    /// <param name="distance">Length of the swipe in pixels, positive to the right.</param>
    [Theory]
    [InlineData(150, 1)]
    [InlineData(250, 0)]
    [InlineData(-250, 2)]
    [InlineData(-900, 2)]
    public void LongSwipeChangesSlide(float distance, int expected)
    {
        var show = MakeSlideShow();
        var moves = new List<string>();
        show.SetMoveLeftAction(() => moves.Add("left begins"), () => moves.Add("left"));
        show.SetMoveRightAction(() => moves.Add("right"));

        world.Drag(middle, middle + new Vector2(distance / 2, 0), middle + new Vector2(distance, 0));
        // The button is still down here. The container follows the mouse, but by no more than 400,
        // half of its width of 800, even when the swipe is 900 long.
        Assert.InRange(MathF.Abs(show.m_slideContainer.AnchoredPosition.X), 1, 400);
        world.ReleaseMouse();
        // Comes straight after the release, with no step between. It moves the show only after the
        // swipe of 150, which changed nothing, so slide 1 becomes 2. After 250 and -250 a move is
        // already under way and the call is ignored, so the index stays at 0 or 2.
        show.MoveRight();
        world.Step(15);
        Assert.Equal(expected == 1 ? 2 : expected, show.m_currentSlideIndex);
        // One move is expected in each case. For 150 it is the one from MoveRight, and for the
        // others the one from the swipe.
        Assert.Equal(expected == 0 ? ["left begins", "left"] : ["right"], moves);
        Assert.Equal((0f, 0f), (show.m_slideContainer.AnchoredPosition.X, show.m_slideContainer.Children[show.m_currentSlideIndex].Object.Rect.AnchorMin.X));
    }

    [Fact]
    public void BlockedDirectionCannotBeSwipedAndSlidesFormRing()
    {
        var show = MakeSlideShow();
        show.AllowMovingLeft(false);
        // Goes 100 to the allowed side first and then turns back past the start. The container
        // must be held at 0 there, not stay where the allowed part of the drag had left it.
        world.Drag(middle, middle - new Vector2(100, 0), middle + new Vector2(250, 0));
        Assert.Equal(0, show.m_slideContainer.AnchoredPosition.X);
        world.ReleaseMouse();
        world.Step(15);
        Assert.Equal(1, show.m_currentSlideIndex);

        // Blocking stops swipes but not calls: MoveLeft leads from slide 1 to 0 and then around
        // the ring to 4, whose neighbours are 3 and 0.
        for (var i = 0; i < 2; i++)
        {
            show.MoveLeft();
            world.Step(15);
        }
        Assert.Equal((4, 3, 0), (show.m_currentSlideIndex, show.GetPrevSlideIndex(), show.GetNextSlideIndex()));
    }

    [Fact]
    public void SlidesHiddenDuringSwipeReturnToTheirPosition()
    {
        var show = MakeSlideShow();
        world.Drag(middle, middle + new Vector2(150, 0));
        // The show is inactive when the button is released, so it can't rely on seeing the drag
        // end. One step after it is active again, the offset must be gone.
        show.Object.ActiveSelf = false;
        world.ReleaseMouse();
        show.Object.ActiveSelf = true;
        world.Step();
        Assert.Equal(0, show.m_slideContainer.AnchoredPosition.X);
    }

    [Fact]
    public void PartsSlideInOneAfterAnotherToTheirPositions()
    {
        var parts = Enumerable.Range(0, 3).Select(i => canvas.AddChild<Image>($"{i}", 0, i * 100, 80, 80).Add<SlideIn>()).ToList();
        world.Step(4);
        var offsets = parts.Select(part => part.Object.Rect.AnchoredPosition.X).ToList();
        // All parts are still on their way after four steps. The later a part starts, the farther
        // it is from its place, which gives the rising offsets.
        Assert.True(0 < offsets[0] && offsets[0] < offsets[1] && offsets[1] < offsets[2]);

        // Move one part and hide another one during their animation.
        parts[1].Object.Rect.AnchoredPosition += new Vector2(50, 0);
        parts[2].Object.ActiveSelf = false;
        // Hiding puts the part at its place at once, without a step. Otherwise it would keep a
        // half-way offset.
        Assert.Equal(0, parts[2].Object.Rect.AnchoredPosition.X, 0.001f);
        world.Step(12);
        // The 50 added during the animation must survive it, so the end position is 50 and not the
        // 0 from which the part was made.
        Assert.Equal([0, 50], parts.Take(2).Select(part => MathF.Round(part.Object.Rect.AnchoredPosition.X, 3)));
        Assert.Equal(1, parts[1].Get<Group>()!.Alpha);
    }

    [Fact]
    public void ExactlyOneTabIsSelectedAfterEachRefresh()
    {
        var (selectedSprite, otherSprite) = (Screens.Sprite(8, 8), Screens.Sprite(8, 8));
        var group = canvas.AddChild<ButtonGroupHandler>("group", 0, 0, 800, 100);
        (group.ActiveInfo.sprite, group.InactiveInfo.sprite, group.ActiveInfo.textColor) = (selectedSprite, otherSprite, Color.White);
        var tabs = Enumerable.Range(0, 4).Select(i => group.AddChild<Image>($"{i}", i * 200 - 300, 0, 180, 90)).ToList();
        foreach (var tab in tabs)
        {
            tab.Object.Add<Button>();
            tab.AddChild<Text>("Text", 0, 0, 100, 40).TakesHits = false;
        }
        // Indices count active tabs only. With tabs[1] inactive, index 1 means tabs[2] and index 2
        // means tabs[3], which is why GetTabSprites leaves tabs[1] out.
        tabs[1].Object.ActiveSelf = false;
        group.RefreshUI(0);
        group.RefreshUI(1);
        Assert.Equal([otherSprite, selectedSprite, otherSprite], GetTabSprites());

        world.Tap(tabs[3]);
        world.Step(5);
        Assert.True(tabs[3].Object.Child("TempChildImage")!.ActiveSelf);
        // Taps again while the change to tabs[3] is still fading, as its active TempChildImage
        // shows. Afterwards no tab may be left half transparent or with an active temporary image;
        // a tab that has none counts as inactive.
        world.Tap(tabs[0]);
        world.Step(20);
        Assert.Equal([selectedSprite, otherSprite, otherSprite], GetTabSprites());
        Assert.Equal((Color.White, Color.Black, 0), (Label(0), Label(3), group.lastActiveIndex));
        Assert.All(tabs, tab => Assert.Equal((1f, false), (tab.Alpha, tab.Object.Child("TempChildImage")?.ActiveSelf ?? false)));

        group.SetActiveButton(2);
        // There is no tab 7, so this call must leave the selection made by the line above.
        group.SetActiveButton(7);
        world.Step();
        Assert.Equal([otherSprite, otherSprite, selectedSprite], GetTabSprites());

        IEnumerable<Sprite?> GetTabSprites() => new[] { 0, 2, 3 }.Select(i => tabs[i].Sprite);
        Color Label(int i) => tabs[i].Object.Child("Text")!.Get<Text>()!.Color;
    }

    /// <summary>Tries swipes across three pages: the distance in pixels, and the page that is then visible.</summary>
    [Fact]
    public void LongSwipeTurnsPage()
    {
        var view = canvas.AddChild<Image>("view", 0, 300, 600, 200).Object.Add<ScrollView>();
        (view.MovesSideways, view.MovesUpward) = (true, false);
        view.Content = view.AddChild<RowLayout>("content", 0, 0, 600, 200).Rect;
        view.Content.Object.Add<SizeFitter>().FitsWidth = true;
        for (var i = 0; i < 3; i++) view.Content.Object.AddChild<Image>($"{i}", 0, 0, 10, 200);
        var pages = view.Object.Add<ScrollRectAdjustSlider>();
        world.Step(2);

        // The distances run on from one another: 400 is too short to leave page 0, two swipes of
        // 600 reach page 2, a third finds no page beyond it, and one to the right returns to page
        // 1.
        foreach (var (distance, page) in new[] { (-400, 0), (-600, 1), (-600, 2), (-600, 2), (600, 1) })
        {
            // Starts on the side away from the swipe, so that 1500 - 600 and 300 + 600 both end at
            // 900, well within the screen.
            var start = new Vector2(distance < 0 ? 1500 : 300, 200);
            world.Drag(start, start + new Vector2(distance, 0));
            world.ReleaseMouse();
            world.Step(20);
            // The position runs from 0 to 1 over three pages, so pages 0, 1 and 2 rest at 0, 0.5
            // and 1.
            Assert.Equal((page, page / 2f), (pages.nowIndex, MathF.Round(view.Position.X, 3)));
        }
    }

    /// <summary>
    /// In the last case 2048 pixels become 1920 units, so 1536 pixels become 1440. That is 360 more
    /// than the safe height of 1080, and the bars at top and bottom cover 180 each. The wide screen
    /// gets 2340 units and needs no bars.
    /// </summary>
    [Theory]
    [InlineData(2340, 1080, 2340, 0, 0)]
    [InlineData(1920, 1080, 1920, 0, 0)]
    [InlineData(2048, 1536, 1920, 0, 180)]
    public void AreaOutsideSafeAreaIsCovered(int width, int height, float units, float atSides, float atEnds)
    {
        var mask = canvas.AddChild<AutoScreenMask>("mask", 0, 0, 10, 10);
        mask.Object.Rect.Fill();
        RectTransform[] bars = [.. Enumerable.Range(0, 4).Select(i => mask.AddChild<Image>($"{i}", 0, 0, 10, 10).Rect)];
        (mask.m_rectT_L, mask.m_rectT_R, mask.m_rectT_T, mask.m_rectT_B) = (bars[0], bars[1], bars[2], bars[3]);
        var screen = canvas.Object.Add<ScreenSizeAdjustController>();
        screen.autoScreenMask = mask;
        screen.RefreshInfo();
        // Nothing is refreshed by hand after this, so the controller and the mask must react to
        // the new size themselves.
        Screen.Resize(width, height);
        Assert.Equal(new Vector2(units, 1080), ScreenSizeAdjustController.SafeAreaResolution);
        Assert.Equal((atSides, atEnds), (MathF.Round(bars[0].Width), MathF.Round(bars[3].Height)));
    }

    /// <summary>
    /// The ratio is held between 4:3 and 8:3. 3200 x 1080 is too wide and gives 2880 x 1080, 1000 x
    /// 1000 is too narrow and gives 1920 x 1440, and 1600 x 1000 lies between them and keeps its
    /// ratio of 1.6.
    /// </summary>
    [Theory]
    [InlineData(3200, 1080, 2880, 1080)]
    [InlineData(1000, 1000, 1920, 1440)]
    [InlineData(1600, 1000, 1920, 1200)]
    public void PanelKeepsItsAspectRatioLimits(int width, int height, float expectedWidth, float expectedHeight)
    {
        Screen.Resize(width, height);
        var panel = canvas.AddChild<CustomScreenRatio>("panel", 0, 0, 10, 10).Object.Rect;
        Assert.Equal((expectedWidth, expectedHeight), (MathF.Round(panel.Width), MathF.Round(panel.Height)));
    }

    /// <summary>Two lines of font size 20 become columns. The first column is at the upper right of a rectangle of 100 x 200 UI units.</summary>
    [Fact]
    public void VerticalTextTurnsLinesIntoColumns()
    {
        var text = canvas.AddChild<Text>("text", 0, 0, 100, 200);
        (text.FontSize, text.Value, text.Align) = (20, "一二三\n四", Alignment.TopLeft);
        var columns = text.Object.Add<TextVertical>();
        var letters = Letters();
        Assert.True(letters[0].X > 20 && letters[0].Y > 70);
        // Letters 0 to 2 form the first column, so the third is two font sizes, 40, below the
        // first. Letter 3 opens the next column, level with the first letter and 30 to its left.
        Assert.Equal((0f, -40f), (MathF.Round(letters[2].X - letters[0].X), MathF.Round(letters[2].Y - letters[0].Y)));
        Assert.Equal((-30f, 0f), (MathF.Round(letters[3].X - letters[0].X), MathF.Round(letters[3].Y - letters[0].Y)));
        columns.textDirection = TextVertical.TextDirection.LeftToRight;
        Assert.True(Letters()[0].X < -20 && Letters()[3].X > Letters()[0].X);

        var fitter = canvas.AddChild<TextVerticalContentFitter>("panel", 0, 0, 10, 10);
        (fitter.targetText, fitter.fitterOption, fitter.horizontalPadding) = (text, TextVerticalContentFitter.FitterOption.Both, 10);
        fitter.Fit();
        // The height of 60 is the longest column, three letters of 20. The horizontal padding goes
        // into the width only.
        Assert.Equal(new Vector2(70, 60), fitter.Object.Rect.Size);

        // Gives the centre of each letter. The text is built anew at each call, so a changed
        // direction shows. This relies on four vertices for each letter, in the order of the text,
        // with corners 0 and 2 opposite each other; the line break yields no letter.
        Vector3[] Letters()
        {
            var triangles = new TriangleList();
            text.Build(triangles);
            return [.. triangles.Vertices.ToArray().Chunk(4).Select(corners => (corners[0].Position + corners[2].Position) / 2)];
        }
    }

    [Fact]
    public void OutlineAndGradientCanBeDisabledAndCopied()
    {
        var text = canvas.AddChild<TextPlus>("text", 0, 0, 100, 100);
        (text.outlineColor, text.color1) = (Color.White, new Color(1, 0, 0));
        // Colours alone must switch nothing on: there is no outline yet, and not even a gradient
        // component.
        Assert.Equal((Color.Clear, null), (text.Outline, text.Get<TextGradient>()));
        text.isOutline = text.isGradient = true;
        // Copied while both effects are on. Switching them off in the source afterwards must not
        // reach the copy.
        var copy = text.Object.Copy(canvas.Object).Get<TextPlus>()!;
        text.isOutline = text.isGradient = false;
        Assert.Equal((Color.Clear, false), (text.Outline, text.Get<TextGradient>()!.Enabled));
        Assert.Equal((Color.White, true, new Color(1, 0, 0)), (copy.Outline, copy.Get<TextGradient>()!.Enabled, copy.Get<TextGradient>()!.Top));
    }

    [Fact]
    public void AnimatedImagesStayWithinTheirLimits()
    {
        var picture = canvas.AddChild<Image>("picture", 0, 300, 10, 10);
        (picture.Object.Add<ImageMove>().moveSpeed, picture.Object.Add<ImageAlphaFade>().minAlpha) = (1, 0.5f);
        var (heights, alphas) = (new List<float>(), new List<float>());
        for (var i = 0; i < 300; i++)
        {
            world.Step();
            heights.Add(picture.Rect.AnchoredPosition.Y);
            alphas.Add(picture.Alpha);
        }
        // The picture starts at 300 and swings 11 units to either side. 300 steps are enough to
        // reach both ends.
        Assert.Equal((289f, 311f), (heights.Min(), heights.Max()));
        Assert.Equal((0.5f, 1f), (MathF.Round(alphas.Min(), 1), MathF.Round(alphas.Max(), 1)));
    }

    /// <summary>
    /// Gives a show of five slides, 800 x 400 in size, with slide 1 current.
    /// </summary>
    SlideShow MakeSlideShow()
    {
        var area = canvas.AddChild<Image>("show", 0, 0, 800, 400);
        var container = area.AddChild<Image>("container", 0, 0, 800, 400).Rect;
        var show = area.Object;
        // Kept inactive until the container and the slides are set, so that the component doesn't
        // become active without them.
        show.ActiveSelf = false;
        var slides = show.Add<SlideShow>();
        slides.m_slideContainer = container;
        // The slides are made as children of the show, yet the tests find them below
        // m_slideContainer, so SetSlideObjects has to move them there.
        slides.SetSlideObjects([.. Enumerable.Range(0, 5).Select(i => new SceneObject($"{i}", show))]);
        show.ActiveSelf = true;
        return slides;
    }
}
