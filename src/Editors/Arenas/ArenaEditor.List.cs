/*
 * Shows the objects of the arena as a list of groups that can be folded, with a search. FillList
 * rebuilds the rows when the content, the search or a fold changes, while RefreshList only updates
 * the existing rows. Add and Remove ask the author first, then change the arena, the list and the
 * selection.
 */
namespace Kelto.Editors;

public sealed partial class ArenaEditor
{
    /// <summary>
    /// Index of the heights in the groups below, so it must follow if their order changes. This
    /// group is open at the start.
    /// </summary>
    const int HeightGroup = 1;

    static readonly (string Title, ArenaPart[] Parts)[] groups =
    [
        ("地面與佈景", [ArenaPart.Ground, ArenaPart.Scenery, ArenaPart.Decorations, ArenaPart.Effects]),
        ("高低差物件", [ArenaPart.Heights]),
        ("我方位置", [ArenaPart.Heroines]),
        ("敵方位置", [ArenaPart.Foes]),
        ("燈光", [ArenaPart.Light]),
    ];

    readonly HashSet<int> open = [HeightGroup];
    Rows<ArenaRow> rows = null!;

    [Authored] public ArenaRow row = null!;
    [Authored] public InputField search = null!;
    [Authored] public Button add = null!;
    [Authored] public Toggle camera = null!;

    void InitList()
    {
        rows = new Rows<ArenaRow>(row);
        search.Changed = _ => FillList();
        add.Clicked = () => Add().Forget();
        camera.Changed = _ => SwitchCamera();
        battle.Get<Button>()!.Clicked = SwitchCamera;
    }

    /// <summary>
    /// Goes by the state of the page and not by the value of the toggle, because the battle picture
    /// calls it too.
    /// </summary>
    void SwitchCamera()
    {
        if (cameraPage.ActiveSelf) LeaveCamera();
        else ChooseCamera();
    }

    void FillList()
    {
        rows.Clear();
        foreach (var (number, (title, parts)) in groups.Index())
        {
            var things = (arena?.Things ?? []).Where(thing => parts.Contains(thing.Part) && thing.Title.Contains(search.Value, StringComparison.OrdinalIgnoreCase)).ToArray();
            if (things.Length == 0) continue;
            // A search shows its matches in all groups but leaves the stored folds alone, so they
            // return when the search is cleared.
            var isOpen = search.Value != "" || open.Contains(number);
            rows.Add().ShowGroup(title, things, isOpen, () =>
            {
                if (!open.Remove(number)) open.Add(number);
                FillList();
            });
            if (!isOpen) continue;
            foreach (var thing in things) rows.Add().ShowThing(thing, number, () => Choose(thing));
        }
    }

    void RefreshList()
    {
        for (var i = 0; i < rows.Count; i++) rows[i].Refresh(chosen, rows[i].Thing is { Part: ArenaPart.Heights } height ? LevelOf(height) : "");
        // Set quietly, because a call of Changed would switch the page again.
        camera.SetQuietly(cameraPage.ActiveSelf);
    }

    /// <summary>Opens the group of an object and scrolls the list until the object is visible.</summary>
    void Reveal(ArenaThing thing)
    {
        // Add returns true only if the group was closed, so an open group causes no rebuild.
        if (open.Add(Array.FindIndex(groups, group => group.Parts.Contains(thing.Part)))) FillList();
        // Row 0 is a group title, so 0 means that the object is not listed, for example because
        // the search hides it.
        var place = Enumerable.Range(0, rows.Count).FirstOrDefault(i => rows[i].Thing == thing);
        var list = row.GetAbove<ScrollView>()!;
        Layouts.Update();
        var (height, view) = (row.Object.Rect.Height, ((RectTransform)list.Content.Parent!).Height);
        var spare = list.Content.Height - view;
        if (place == 0 || spare <= 0) return;
        // Scrolls no further than needed. With rows of 30, a view of 300 and a content of 900, row
        // 15 allows offsets from 180 to 450; from the top, 0 becomes 180, and the position becomes
        // 1 - 180 / 600 = 0.7.
        var seen = Math.Clamp((1 - list.Position.Y) * spare, (place + 1) * height - view, place * height);
        list.Position = new Vector2(0, 1 - Math.Clamp(seen, 0, spare) / spare);
    }

    async Task Add()
    {
        var heights = OpenArena.FindHeights();
        if (arena is not { } into || await Questions.Choose("放進場景", [.. heights.Select(static one => $"{one.Title} {one.Name}")]) is not { } picked)
            return;
        var name = heights.First(one => $"{one.Title} {one.Name}" == picked).Name;
        // The arena may have been closed or replaced during the waiting, and then the loaded
        // object is dropped.
        if (await OpenArena.LoadHeight(name) is not { } height || arena != into || !IsRunning) return;
        var thing = into.AddHeight(height, FindSpot());
        FillList();
        Choose(thing);
    }

    async Task Remove(ArenaThing thing)
    {
        if (!await Questions.Ask("系統訊息", $"要移走{thing.Title}嗎？") || arena?.Things.Contains(thing) != true) return;
        // Clears the selection while the object is still in the arena, because Choose still
        // spreads its values.
        Choose(null);
        arena.Remove(thing);
        FillList();
    }

    static string LevelOf(ArenaThing height) => height.Height?.Solid.heightLevel switch
    {
        Kelto.AssetMenu.HeightLevel.MovableObject2 => "二階",
        Kelto.AssetMenu.HeightLevel.MovableObject1 => "一階",
        _ => "地面",
    };
}
