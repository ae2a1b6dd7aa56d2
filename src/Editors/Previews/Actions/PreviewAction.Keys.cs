namespace RTE.CharacterEditor;

// Effects, weapons, sounds and faces that accompany the selected animation. Changes are visible in the next preview, and in the game after saving.
public sealed partial class PreviewAction
{
    readonly CopyKeyData copied = new();
    Rows<KeyRow>? keyRows;
    KeyLane[] lanes = [];

    /// <summary>Toggles for effects, weapons, sounds and faces, in this order.</summary>
    [Authored] public List<Toggle> kinds = [];

    [Authored] public KeyRow keyRow = null!;
    [Authored] public SceneObject noKeys = null!;
    [Authored] public SceneObject adding = null!;
    [Authored] public Dropdown lane = null!;
    [Authored] public Button add = null!;

    KeyKind ShownKind
        => ((KeyKind[])[KeyKind.Effect, KeyKind.Weapon, KeyKind.Sound, KeyKind.Face])[Math.Max(0, kinds.FindIndex(static kind => kind.IsOn))];

    void InitKeys()
    {
        foreach (var kind in kinds) kind.Changed = _ => ShowKeys();
        attack.Changed = _ => ShowKeys();
        add.Clicked = () =>
        {
            lanes[lane.Value].Add(0);
            ChangeKeys();
        };
        ShowKeys();
    }

    void ShowKeys()
    {
        lanes = FindKeys(motion) is { } keys ? [.. FindLanes(keys)] : [];
        adding.ActiveSelf = lanes.Length > 0;
        lane.Options = [.. lanes.Select((one, i) => i == 0 ? one.Name : $"{Kind.GetDescription()} {one.Name}")];
        (keyRows ??= new(keyRow)).Clear();
        foreach (var one in lanes)
            foreach (var key in one.Keys)
            {
                var row = keyRows.Add();
                row.Show(one, key, FindKeys(motion)!.Length, MarkChanged);
                row.toggle.Changed = _ => Mark(row);
                row.copy.Clicked = () => copied.Copy(key);
                row.paste.Clicked = () =>
                {
                    copied.Paste(key);
                    key.time = MathF.Min(key.time, FindKeys(motion)!.Length);
                    ChangeKeys();
                };
                row.remove.Clicked = () =>
                {
                    one.Remove(key);
                    ChangeKeys();
                };
            }
        noKeys.ActiveSelf = lanes.Length > 0 && keyRows.Count == 0;
        Mark(null);

        void Mark(KeyRow? chosen)
        {
            for (var i = 0; i < keyRows.Count; i++) keyRows[i].Mark(keyRows[i] == chosen);
        }
    }

    MotionKeys? FindKeys(string name) => Edited.CurrentAnimator?.Layers[0].Find(name) is { } state ? Edited.GetKeys(state) : null;

    /// <summary>
    /// Returns the groups of keyframes for the selected kind, such as effects: first those for all attacks, then those for the selected type of attack.
    /// </summary>
    IEnumerable<KeyLane> FindLanes(MotionKeys keys)
        => keys.Lanes(BattleFXMainType.General).Concat(ShownKind == KeyKind.Effect ? keys.Lanes(Kind) : []).Where(one => one.Kind == ShownKind);

    void ChangeKeys()
    {
        MarkChanged();
        ShowKeys();
    }

    void MarkChanged()
    {
        Edited.MarkChanged();
        isOutdated = true;
    }
}
