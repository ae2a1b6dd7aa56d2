namespace Baker.Portraits;

/// <summary>Draws somebody as her page describes her: whole, and what moves or changes by itself.</summary>
sealed class Portrait(PortraitPage page)
{
    /// <summary>The groups as they lie over each other.</summary>
    static readonly string[] order = ["hair-back", "back", "behind", "body", "free-arm", "weapon", "arm", "shoulders", "free-arm-over", "arm-over", "head", "hair-front"];

    /// <summary>Her head is drawn on a paper of its own; so much smaller it stands here.</summary>
    const double HeadSize = 0.468;
    static readonly V headPlace = new V(503, 338) - new V(508, 600) * HeadSize, neck = new(510, 388), feet = new(510, 1540 + Stance.Longer), ground = new(510, 1740);

    /// <summary>How much larger everybody is seen than her page draws her.</summary>
    const double Size = 1.08;

    static readonly V eyes = headPlace + new V(440, 520) * HeadSize;

    /// <summary>About this she turns over when she looks to the other side.</summary>
    const double Axis = 517;

    readonly Turn turn = new(page.Features.Turn, page.Features.Lift);

    double Tall => page.Tall * Size;

    string Whole => FormattableString.Invariant($"translate({Seen(default)}) scale({Tall})");

    /// <summary>Where a point of her page lies on the paper.</summary>
    V Seen(V point) => ground + (point - feet) * Tall;

    string HeadHeld => FormattableString.Invariant($"translate({page.Head}) rotate({-page.Bearing} {neck}) translate({headPlace}) scale({HeadSize})");

    /// <summary>With the face that she mostly has.</summary>
    public string Draw() => Write(View("bust", 640, eyes + new V(22, 108), 680, 680, page.Above) + "<view id=\"full\" data-width=\"818\" viewBox=\"-120 -200 1240 2000\"/>", "", WriteAll);

    /// <summary>As lists show her, where not everybody looks the same way.</summary>
    public string DrawForLists()
    {
        var right = page.Features.LooksRight;
        return Write(string.Concat(
            View("icon", 128, Middle(-5), 292, 292),
            View("member", 344, new V(490, 866), 698, 1638, page.Above),
            View("card", 240, Middle(112), 471, 628, page.Above)), "", right ? WriteToTheRight : WriteAll);

        // So far below the middle between her eyes, wherever her head is held.
        V Middle(double down)
        {
            var at = neck + (headPlace + turn.Map(new(440, 520)) * HeadSize - neck).Turned(-page.Bearing);
            return new(right ? 2 * (Axis - page.Head.X) - at.X : at.X, at.Y + down);
        }
    }

    /// <summary>Her bust while she looks to the right.</summary>
    public string DrawToTheRight() => Write(View("bust", 240, new V(2 * Axis - eyes.X - 22, eyes.Y + 108), 680, 680, page.Above), "", WriteToTheRight);

    /// <summary>What is not the same in other moods: "smile.mouth", "joy-smile.free-arm".</summary>
    public string DrawMoods() => Write("", "m", ink =>
    {
        foreach (var name in Mood.All.Keys)
            OnHead(ink, "", () =>
            {
                foreach (var (part, draw) in FaceParts(ink, page.Features.In(name))) ink.Group($"{name}.{part}", draw);
            });
        foreach (var same in page.Gestures.Where(static gesture => gesture.Key.Mood != PortraitPage.Battle).GroupBy(static gesture => (gesture.Key.Group, gesture.Value)))
            DrawGesture(ink, string.Join('-', same.Select(static gesture => gesture.Key.Mood)) + ".", same.Key.Group, same.Key.Value);
    });

    void DrawGesture(Ink ink, string moods, string group, Mark[] marks)
    {
        // Legs are of one piece with her body.
        if (group == "legs") ink.Group($"{moods}body", () => DrawStanding(ink, "body", [.. marks, .. MarksOf("body")]));
        else ink.Group(moods + group, () => DrawStanding(ink, group, marks));
        if (group is "arm" or "free-arm") ink.Group($"{moods}{group}-over", () => DrawOver(SheetOf(ink, group), marks));
    }

    /// <summary>Her face while she strikes, when even the calm ones show more, and what her arms do then. Her lips are closed until she cries out.</summary>
    public string DrawBattle() => Write("", "b", ink =>
    {
        OnHead(ink, "", () =>
        {
            var mood = Mood.Battle.Shown((1 + page.Features.Shows) / 2);
            foreach (var (part, draw) in FaceParts(ink, mood)) ink.Group(part, part == "mouth" ? () => FaceOf(ink).Mouth(mood with { Gape = 0 }) : draw, "", IsHidden(part));
        });
        foreach (var ((mood, group), marks) in page.Gestures)
            if (mood == PortraitPage.Battle) DrawGesture(ink, "", group, marks);
    });

    void WriteAll(Ink ink)
    {
        foreach (var group in order) Write(ink, group);
    }

    void WriteToTheRight(Ink ink)
    {
        foreach (var group in order)
            if (IsOfHead(group)) ink.Group("", () => Write(ink, group), $"translate({2 * Axis} 0) scale(-1 1)");
            else Write(ink, group);
    }

    void Write(Ink ink, string group)
    {
        if (group == "head") OnHead(ink, group, () => DrawHead(ink));
        else if (group == "hair-front") OnHead(ink, group, () => SheetOf(ink).DrawGroup(MarksOf(group)));
        else if (group == "hair-back") OnHead(ink, group, () => SheetOf(ink).Draw(MarksOf(group)), Turn.Crown);
        else if (group is "free-arm-over" or "arm-over")
        {
            var arm = group.Replace("-over", "");
            ink.Group(group, () => DrawOver(SheetOf(ink, arm), MarksOf(arm)));
        }
        // What stands in one group is told in two, so that she can stand the same in another dress.
        else if (group == "body") ink.Group(group, () => DrawStanding(ink, group, [.. MarksOf("legs"), .. MarksOf(group)]));
        else ink.Group(group, () => DrawStanding(ink, group, MarksOf(group)));
    }

    /// <summary>What goes along when she shifts her weight. Arms find their own joints.</summary>
    void DrawStanding(Ink ink, string group, Mark[] marks)
    {
        if (group is not ("arm" or "free-arm")) ink.Bend = page.Stance.Map;
        SheetOf(ink, group).DrawGroup(marks);
        ink.Bend = static point => point;
    }

    void OnHead(Ink ink, string group, Action draw) => OnHead(ink, group, draw, point => Turn.Crown(turn.Map(point)));

    void OnHead(Ink ink, string group, Action draw, Func<V, V> bend)
    {
        ink.Bend = bend;
        ink.Group(group, draw, HeadHeld);
        ink.Bend = static point => point;
    }

    void DrawHead(Ink ink)
    {
        var (face, sheet) = (FaceOf(ink), SheetOf(ink));
        // What one sees of it behind her ear and at her nape.
        if (MarksOf("hair-front").OfType<Hair>().FirstOrDefault() is { } hair) ink.Fill(Area.Parse("596,430 690,400 704,480 694,570 662,672! 642,604 612,556"),
            Lacquer.Times(sheet.Color(hair.Color).Color, "#c4acbc"));
        if (page.Features.Ear) face.Ear();
        face.Skin([.. MarksOf("hair-front").Select(static mark => mark.Outline).OfType<Curve>()]);
        sheet.Draw(MarksOf("head"));
        foreach (var (part, draw) in FaceParts(ink, page.Features.Usual)) ink.Group(part, draw, "", IsHidden(part));
    }

    Mark[] MarksOf(string group) => page.Groups.GetValueOrDefault(group, []);

    IEnumerable<(string Part, Action Draw)> FaceParts(Ink ink, Mood mood)
    {
        var face = FaceOf(ink);
        yield return ("eyes-open", () => face.Eyes(mood));
        yield return ("eyes-closed", () => face.Shut(mood));
        yield return ("brows", () => face.Brows(mood));
        yield return ("mouth", () => face.Mouth(mood));
        yield return ("mouth-open", () => face.Speak(mood));
    }

    Face FaceOf(Ink ink) => new(ink, page.Features, turn);

    Sheet SheetOf(Ink ink, string group = "") => new(ink, page) { IsArmed = group == "arm" };

    /// <summary>The forearms that lie before her.</summary>
    static void DrawOver(Sheet sheet, Mark[] marks)
    {
        foreach (var arm in marks.OfType<Arm>()) arm.DrawOver(sheet);
    }

    /// <param name="prefix">Keeps apart what drawings that are put together refer to.</param>
    string Write(string views, string prefix, Action<Ink> draw)
    {
        var ink = new Ink(prefix);
        FaceOf(ink).Share();
        SheetOf(ink).Draw(MarksOf("pattern"));
        SheetOf(ink).ShareTrunk();
        ink.Group("", () => draw(ink), Whole);
        // Hair and cloth may fly beyond the paper.
        return $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"-150 -150 1300 2100\" data-brush=\"person\" data-skin=\"{page.Features.Skin.Color} {page.Features.Skin.Shade}\"><title>{
            page.Name}</title><desc>{page.About}</desc>{views}\n{ink.Text}</svg>\n";
    }

    /// <param name="above">How much more is seen above.</param>
    string View(string id, int width, V middle, double across, double down, double above = 0)
    {
        var (size, at) = (Tall * (1 + above / down), Seen(middle - new V(0, above / 2) + page.Head));
        var (x, y) = (at.X - across * size / 2, at.Y - down * size / 2);
        return FormattableString.Invariant($"<view id=\"{id}\" data-width=\"{width}\" viewBox=\"{x:0.#} {y:0.#} {across * size:0.#} {down * size:0.#}\"/>");
    }

    static bool IsOfHead(string group) => group is "hair-back" or "head" or "hair-front";

    static bool IsHidden(string part) => part is "eyes-closed" or "mouth-open";
}
