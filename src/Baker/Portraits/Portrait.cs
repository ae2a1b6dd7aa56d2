namespace Baker.Portraits;

/// <summary>Draws SVG files from a character's definition file: the whole character, and the parts that change with the mood.</summary>
sealed class Portrait(PortraitPage page)
{
    /// <summary>IDs of the groups in the drawing, from back to front.</summary>
    static readonly string[] drawingOrder = ["hair-back", "back", "behind", "body", "free-arm", "weapon", "arm", "shoulders", "free-arm-over", "arm-over", "head", "hair-front"];

    /// <summary>Scale of the head in the whole drawing. The head is drawn in coordinates of its own, see <see cref="Face"/>.</summary>
    const double HeadScale = 0.468;
    static readonly V headPosition = new V(503, 338) - new V(508, 600) * HeadScale, neck = new(510, 388), feet = new(510, 1540 + Posture.LegExtension), ground = new(510, 1740);

    /// <summary>Scale from the units in definition files to those in the drawing. It is the same for all characters.</summary>
    const double BodyScale = 1.08;

    static readonly V eyes = headPosition + new V(440, 520) * HeadScale;

    /// <summary>To let a character look to the right, the head is mirrored. This is the X coordinate of the mirror axis, in drawing units.</summary>
    const double MirrorX = 517;

    readonly HeadTurn turn = new(page.Features.Turn, page.Features.Lift);

    double Scale => page.Tall * BodyScale;

    string BodyTransform => FormattableString.Invariant($"translate({ToDrawing(default)}) scale({Scale})");

    /// <summary>Converts a point from the units of the definition file to those of the drawing.</summary>
    V ToDrawing(V point) => ground + (point - feet) * Scale;

    string HeadTransform => FormattableString.Invariant($"translate({page.Head}) rotate({-page.Bearing} {neck}) translate({headPosition}) scale({HeadScale})");

    /// <summary>
    /// Returns the SVG file with the whole character in the usual mood. Two sprites are made from it: "bust", with head and chest, and "full".
    /// </summary>
    public string Draw() => Write(View("bust", 640, eyes + new V(22, 108), 680, 680, page.Above) + "<view id=\"full\" data-width=\"818\" viewBox=\"-120 -200 1240 2000\"/>", "", WriteAll);

    /// <summary>
    /// Returns the SVG file for the pictures of the character in lists. Three sprites are made from it: "icon", "member" and "card". In lists, some characters
    /// look to the right.
    /// </summary>
    public string DrawForLists()
    {
        var right = page.Features.LooksRight;
        return Write(string.Concat(
            View("icon", 128, Middle(-5), 292, 292),
            View("member", 344, new V(490, 866), 698, 1638, page.Above),
            View("card", 240, Middle(112), 471, 628, page.Above)), "", right ? WriteToTheRight : WriteAll);

        // Returns a point below the middle between the eyes, with the head turned, tilted and shifted as in this portrait.
        // @param down: Distance below the eyes, in drawing units.
        V Middle(double down)
        {
            var at = neck + (headPosition + turn.Map(new(440, 520)) * HeadScale - neck).Rotated(-page.Bearing);
            return new(right ? 2 * (MirrorX - page.Head.X) - at.X : at.X, at.Y + down);
        }
    }

    /// <summary>Returns the SVG file with head and chest of the character, mirrored so that the character looks to the right.</summary>
    public string DrawToTheRight() => Write(View("bust", 240, new V(2 * MirrorX - eyes.X - 22, eyes.Y + 108), 680, 680, page.Above), "", WriteToTheRight);

    /// <summary>
    /// Returns the SVG file with the parts that look different in other moods. The ID of each part begins with its moods, such as "smile.mouth" or
    /// "joy-smile.free-arm".
    /// </summary>
    public string DrawMoods() => Write("", "m", svg =>
    {
        foreach (var name in FacialExpression.All.Keys)
            OnHead(svg, "", () =>
            {
                foreach (var (part, draw) in FaceParts(svg, page.Features.ExpressionIn(name))) svg.Group($"{name}.{part}", draw);
            });
        foreach (var same in page.Gestures.Where(static gesture => gesture.Key.Mood != PortraitPage.Battle).GroupBy(static gesture => (gesture.Key.Group, gesture.Value)))
            DrawGesture(svg, string.Join('-', same.Select(static gesture => gesture.Key.Mood)) + ".", same.Key.Group, same.Key.Value);
    });

    void DrawGesture(SvgPainter svg, string moods, string group, Mark[] marks)
    {
        // In the drawing, legs and body are one group. So if a mood changes the legs, draw the body again, too.
        if (group == "legs") svg.Group($"{moods}body", () => DrawGroup(svg, "body", [.. marks, .. MarksOf("body")]));
        else svg.Group(moods + group, () => DrawGroup(svg, group, marks));
        if (group is "arm" or "free-arm") svg.Group($"{moods}{group}-over", () => DrawFrontForearms(CreateSheet(svg, group), marks));
    }

    /// <summary>
    /// Returns the SVG file with the face and the arms during an ultimate. Even calm characters show emotion here. The mouth is closed until the character
    /// shouts.
    /// </summary>
    public string DrawBattle() => Write("", "b", svg =>
    {
        OnHead(svg, "", () =>
        {
            var mood = FacialExpression.Shout.WithStrength((1 + page.Features.Shows) / 2);
            foreach (var (part, draw) in FaceParts(svg, mood)) svg.Group(part, part == "mouth" ? () => CreateFace(svg).DrawMouth(mood with { MouthOpen = 0 }) : draw, "", IsHidden(part));
        });
        foreach (var ((mood, group), marks) in page.Gestures)
            if (mood == PortraitPage.Battle) DrawGesture(svg, "", group, marks);
    });

    void WriteAll(SvgPainter svg)
    {
        foreach (var group in drawingOrder) Write(svg, group);
    }

    void WriteToTheRight(SvgPainter svg)
    {
        foreach (var group in drawingOrder)
            if (IsOfHead(group)) svg.Group("", () => Write(svg, group), $"translate({2 * MirrorX} 0) scale(-1 1)");
            else Write(svg, group);
    }

    void Write(SvgPainter svg, string group)
    {
        if (group == "head") OnHead(svg, group, () => DrawHead(svg));
        else if (group == "hair-front") OnHead(svg, group, () => CreateSheet(svg).DrawGroup(MarksOf(group)));
        else if (group == "hair-back") OnHead(svg, group, () => CreateSheet(svg).Draw(MarksOf(group)), HeadTurn.LowerCrown);
        else if (group is "free-arm-over" or "arm-over")
        {
            var arm = group.Replace("-over", "");
            svg.Group(group, () => DrawFrontForearms(CreateSheet(svg, arm), MarksOf(arm)));
        }
        // In the drawing, legs and body are one group. In definition files, they are two, so that an outfit can change the clothes and keep the legs.
        else if (group == "body") svg.Group(group, () => DrawGroup(svg, group, [.. MarksOf("legs"), .. MarksOf(group)]));
        else svg.Group(group, () => DrawGroup(svg, group, MarksOf(group)));
    }

    /// <summary>
    /// Draws a group of drawing elements. Their points are moved from the upright body in the definition file to the posture of the character. The points of
    /// arms are not moved, because arms calculate the positions of their own joints.
    /// </summary>
    void DrawGroup(SvgPainter svg, string group, Mark[] marks)
    {
        if (group is not ("arm" or "free-arm")) svg.Warp = page.Posture.Map;
        CreateSheet(svg, group).DrawGroup(marks);
        svg.Warp = static point => point;
    }

    void OnHead(SvgPainter svg, string group, Action draw) => OnHead(svg, group, draw, point => HeadTurn.LowerCrown(turn.Map(point)));

    void OnHead(SvgPainter svg, string group, Action draw, Func<V, V> bend)
    {
        svg.Warp = bend;
        svg.Group(group, draw, HeadTransform);
        svg.Warp = static point => point;
    }

    void DrawHead(SvgPainter svg)
    {
        var (face, sheet) = (CreateFace(svg), CreateSheet(svg));
        // Draw a darker area of hair behind the ear, down to the neck. It is visible below the hair on the head.
        if (MarksOf("hair-front").OfType<Hair>().FirstOrDefault() is { } hair) svg.Fill(Area.Parse("596,430 690,400 704,480 694,570 662,672! 642,604 612,556"),
            MaterialColors.Multiply(sheet.Color(hair.Color).Base, "#c4acbc"));
        if (page.Features.Ear) face.DrawEar();
        face.DrawSkin([.. MarksOf("hair-front").Select(static mark => mark.Outline).OfType<Curve>()]);
        sheet.Draw(MarksOf("head"));
        foreach (var (part, draw) in FaceParts(svg, page.Features.Usual)) svg.Group(part, draw, "", IsHidden(part));
    }

    Mark[] MarksOf(string group) => page.Groups.GetValueOrDefault(group, []);

    IEnumerable<(string Part, Action Draw)> FaceParts(SvgPainter svg, FacialExpression mood)
    {
        var face = CreateFace(svg);
        yield return ("eyes-open", () => face.DrawEyes(mood));
        yield return ("eyes-closed", () => face.DrawClosedEyes(mood));
        yield return ("brows", () => face.DrawBrows(mood));
        yield return ("mouth", () => face.DrawMouth(mood));
        yield return ("mouth-open", () => face.DrawSpeakingMouth(mood));
    }

    Face CreateFace(SvgPainter svg) => new(svg, page.Features, turn);

    Sheet CreateSheet(SvgPainter svg, string group = "") => new(svg, page) { IsWeaponArm = group == "arm" };

    /// <summary>Draws those forearms that are in front of the body.</summary>
    static void DrawFrontForearms(Sheet sheet, Mark[] marks)
    {
        foreach (var arm in marks.OfType<Arm>()) arm.DrawOver(sheet);
    }

    /// <summary>Returns the text of an SVG file.</summary>
    /// <param name="views">The view elements of the file, as SVG text.</param>
    /// <param name="prefix">Prefix of all IDs in the file. Parts of several files are combined later, so their IDs must differ.</param>
    string Write(string views, string prefix, Action<SvgPainter> draw)
    {
        var svg = new SvgPainter(prefix);
        CreateFace(svg).Define();
        CreateSheet(svg).Draw(MarksOf("pattern"));
        CreateSheet(svg).DefineBodyClip();
        svg.Group("", () => draw(svg), BodyTransform);
        // The view box is larger than the area of the body, because hair and cloth can extend beyond it.
        return $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"-150 -150 1300 2100\" data-brush=\"person\" data-skin=\"{page.Features.Skin.Base} {page.Features.Skin.Shade}\"><title>{
            page.Name}</title><desc>{page.About}</desc>{views}\n{svg.Svg}</svg>\n";
    }

    /// <summary>Returns an SVG view element. It marks an area of the drawing that becomes a sprite.</summary>
    /// <param name="width">Width of the sprite, in pixels.</param>
    /// <param name="middle">Center of the view, in units of the definition file.</param>
    /// <param name="across">Width of the view, in units of the definition file.</param>
    /// <param name="down">Height of the view, in units of the definition file.</param>
    /// <param name="above">Additional height at the top, for example for a hat, in the same units.</param>
    string View(string id, int width, V middle, double across, double down, double above = 0)
    {
        var (size, at) = (Scale * (1 + above / down), ToDrawing(middle - new V(0, above / 2) + page.Head));
        var (x, y) = (at.X - across * size / 2, at.Y - down * size / 2);
        return FormattableString.Invariant($"<view id=\"{id}\" data-width=\"{width}\" viewBox=\"{x:0.#} {y:0.#} {across * size:0.#} {down * size:0.#}\"/>");
    }

    static bool IsOfHead(string group) => group is "hair-back" or "head" or "hair-front";

    static bool IsHidden(string part) => part is "eyes-closed" or "mouth-open";
}
