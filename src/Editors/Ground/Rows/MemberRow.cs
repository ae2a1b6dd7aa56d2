using System.Globalization;

namespace Kelto.Editors;

/// <summary>Row for one value of an object, with the input field that fits the type of the value.</summary>
public sealed class MemberRow : Component
{
    static readonly string[] axes = ["X", "Y", "Z"];

    Member member = null!;
    MemberField about = null!;
    Action changed = null!;

    [Authored] public Text label = null!;
    [Authored] public Toggle check = null!;
    [Authored] public Dropdown choice = null!;
    [Authored] public InputField number = null!;
    [Authored] public Text unit = null!;

    /// <summary>Text that is visible while the field is empty. It says that the game chooses the number.</summary>
    [Authored] public Text automatic = null!;

    [Authored] public Slider slider = null!;
    [Authored] public InputField text = null!;
    [Authored] public Button open = null!;
    [Authored] public SceneObject vector = null!;
    [Authored] public InputField[] parts = [];

    internal void Show(Member shown, MemberField field, Action tell)
    {
        (member, about, changed) = (shown, field, tell);
        label.Value = field.Label;
        var type = member.ValueType;
        var isNumber = type.IsPrimitive && type != typeof(bool);
        var hasRange = isNumber && field.Max > field.Min;
        check.Object.ActiveSelf = type == typeof(bool);
        choice.Object.ActiveSelf = type.IsEnum;
        number.Object.ActiveSelf = isNumber;
        slider.Object.ActiveSelf = hasRange;
        vector.ActiveSelf = type == typeof(Vector3);
        text.Object.ActiveSelf = !(type == typeof(bool) || type.IsEnum || isNumber || type == typeof(Vector3));
        open.Object.ActiveSelf = field.Files is not null;
        unit.Value = field.Unit;

        // New limits can change the value of the slider. This must not change the edited object.
        slider.Changed = null;
        (slider.Min, slider.Max) = (field.Min, field.Max);
        number.Hint = member.Type == type ? null : automatic;
        if (type.IsEnum) choice.Options = Enum.GetNames(type);
        Refresh();

        check.Changed = isOn => Write(isOn);
        choice.Changed = place => Write(Enum.Parse(type, choice.Options[place]));
        // If the text is unchanged, keep the old value. It can be outside of the slider's range, and <c>ReadNumber</c> would then replace it.
        number.Ended = written => Write(written == ToText(member.Value) ? member.Value : ReadNumber(written));
        slider.Changed = value => Write(ToNumber(MathF.Round(value, 2)));
        text.Ended = written => Write(Values.Read(type, written) is { } value && !Values.Write(value).Contains("NaN") && !Values.Write(value).Contains("Infinity") ? value : member.Value);
        for (var i = 0; i < parts.Length; i++)
        {
            var axis = i;
            parts[i].Ended = written => WriteAxis(axis, written);
        }
        open.Clicked = () => ChooseFile().Forget();
    }

    internal void Refresh()
    {
        var value = member.Value;
        if (check.Object.ActiveSelf) check.SetQuietly(value is true);
        automatic.Enabled = value is null;
        unit.Enabled = value is not null;
        if (choice.Object.ActiveSelf) choice.SetQuietly(Array.IndexOf(choice.Options, $"{value}"));
        if (number.Object.ActiveSelf) number.SetQuietly(ToText(value));
        if (slider.Object.ActiveSelf) slider.SetQuietly(Convert.ToSingle(value, CultureInfo.InvariantCulture));
        if (text.Object.ActiveSelf) text.SetQuietly(ToText(value));
        if (value is Vector3 place)
            for (var i = 0; i < axes.Length; i++) parts[i].SetQuietly(Say(place[i]));
    }

    static string ToText(object? value) => value is null ? "" : Values.Write(value);

    static string Say(float part) => MathF.Round(part, 3).ToString(CultureInfo.InvariantCulture);

    /// <summary>Changes one axis of a position. The fields show rounded numbers, so only a number that was typed changes the value.</summary>
    void WriteAxis(int axis, string written)
    {
        var place = member.Value as Vector3? ?? default;
        if (written != Say(place[axis])) place[axis] = TypedNumber.Read(written, $"{about.Label} {axes[axis]}") ?? place[axis];
        Write(place);
    }

    /// <summary>Writes a new value to the object. Null is ignored if the value cannot be null.</summary>
    void Write(object? value)
    {
        if ((value is not null || member.Type != member.ValueType) && !Equals(value, member.Value))
        {
            member.Value = value;
            changed();
        }
        Refresh();
    }

    async Task ChooseFile()
    {
        var path = await RTE.RunTimeEditor.OpenFilePanel($"選擇{about.Label}", about.Folder, about.Files!.Value);
        if (!IsDestroyed && AssetFolders.Files.TryGetValue(path, out var chosen)) Write(Path.GetFileNameWithoutExtension(chosen.Key));
    }

    /// <summary>
    /// Returns the typed number. An empty field gives null if the value can be null. Any other text that is not a number gives the old value.
    /// </summary>
    object? ReadNumber(string written)
    {
        if (written == "" && member.Type != member.ValueType) return null;
        var typed = about.Limits is var (min, max) ? TypedNumber.Read(written, about.Label, min, max) : TypedNumber.Read(written, about.Label);
        return typed is { } value ? ToNumber(value) : member.Value;
    }

    object ToNumber(float value)
    {
        if (about.Max > about.Min) value = Math.Clamp(value, about.Min, about.Max);
        return member.ValueType == typeof(float) ? value : Convert.ChangeType(Math.Round(value), member.ValueType, CultureInfo.InvariantCulture);
    }
}
