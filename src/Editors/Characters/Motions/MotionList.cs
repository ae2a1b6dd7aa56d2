using System.Globalization;

namespace RTE.CharacterEditor;

/// <summary>List of a character's animations. The author can add several of them to a sequence and play it.</summary>
public sealed class MotionList : Component, IListSource
{
    readonly List<MotionKeys> combined = [];
    AnimatorState[] states = [];
    AnimatorState[] shown = [];
    Func<AnimatorState, MotionKeys> find = null!;
    Rows<ActionBtnUIStruct>? rows;
    string chosen = "";

    [Authored] public InputField search = null!;
    [Authored] public RecycledList list = null!;
    [Authored] public Button add = null!;
    [Authored] public Button playAll = null!;
    [Authored] public Text total = null!;
    [Authored] public Button clear = null!;
    [Authored] public ActionBtnUIStruct action = null!;

    /// <summary>Called with the animations that the author wants to play. The list is empty if no animation is selected.</summary>
    public Action<IReadOnlyList<MotionKeys>>? Chosen { get; set; }

    /// <summary>Lists the animations of a character. If there is an animation with the name of the selected one, it is selected again.</summary>
    public void Show(AnimatorController? controller, Func<AnimatorState, MotionKeys> findKeys)
    {
        (states, find) = (controller?.Layers[0].States ?? [], findKeys);
        combined.Clear();
        ShowCombined();
        Filter();
        Take(Array.Find(states, state => state.Name == chosen) ?? states.FirstOrDefault());
    }

    public void Mark(string motion)
    {
        chosen = motion;
        foreach (var (index, cell) in list.Cells) cell.Get<Toggle>()!.SetQuietly(shown[index].Name == chosen);
        for (var i = 0; i < combined.Count; i++) rows![i].Mark(combined[i].Name == chosen);
    }

    int IListSource.GetItemCount() => shown.Length;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        var state = shown[index];
        cell.Child("Text")!.Get<Text>()!.Value = state.Name;
        cell.Child("Note")!.Get<Text>()!.Value = Say(find(state).Length);
        var toggle = cell.Get<Toggle>()!;
        toggle.SetQuietly(state.Name == chosen);
        toggle.Changed = _ => Take(state);
    }

    protected override void OnStarted()
    {
        search.Changed = _ => Filter();
        add.Clicked = () =>
        {
            if (Array.Find(states, state => state.Name == chosen) is not { } state) return;
            combined.Add(find(state));
            ShowCombined();
        };
        clear.Clicked = () =>
        {
            combined.Clear();
            ShowCombined();
        };
        // If the author has not put together a sequence of animations, play all animations in the list.
        playAll.Clicked = () => Chosen?.Invoke([.. combined.Count > 0 ? combined : shown.Select(find)]);
        ShowCombined();
    }

    void Filter()
    {
        shown = [.. states.Where(state => state.Name.Contains(search.Value, StringComparison.OrdinalIgnoreCase))];
        list.Source = this;
        list.Reload();
        UpdateButtons();
    }

    void UpdateButtons()
    {
        add.Interactable = states.Length > 0;
        playAll.Interactable = combined.Count > 0 || shown.Length > 0;
    }

    void Take(AnimatorState? state)
    {
        Mark(state?.Name ?? "");
        Chosen?.Invoke(state is null ? [] : [find(state)]);
    }

    void ShowCombined()
    {
        rows ??= new Rows<ActionBtnUIStruct>(action);
        rows.Clear();
        foreach (var motion in combined)
            rows.Add().Show(motion.Name, Say(motion.Length), () => Chosen?.Invoke([motion]), () =>
            {
                combined.Remove(motion);
                ShowCombined();
            });
        UpdateButtons();
        clear.Object.ActiveSelf = combined.Count > 0;
        total.Value = combined.Count == 0 ? "" : $"{Say(combined.Sum(static motion => motion.Length))} 秒";
    }

    static string Say(float seconds) => seconds.ToString("0.##", CultureInfo.InvariantCulture);
}
