using Kelto.Editors;

namespace RTE.CharacterEditor;

/// <summary>
/// Shows a button on each body part to which effects can be attached. The body part of the selected keyframe is highlighted; a tap selects another one.
/// </summary>
public sealed class BodyPoints : Component
{
    static readonly string[] names = ["頭頂", "頭", "腰", "左手", "右手", "左腳", "右腳", "腳下", "左手武器", "右手武器"];

    Toggle[] marks = [];

    [Authored] public Toggle mark = null!;
    [Authored] public RectTransform label = null!;
    [Authored] public Text labelText = null!;

    public Action<BodyParts>? Chosen { get; set; }

    /// <summary>Updates the positions of the buttons. Must be called in every frame, because the character and the camera can move.</summary>
    /// <param name="model">Character with the body parts; null hides the buttons.</param>
    /// <param name="chosen">Body part to highlight; null if there is none.</param>
    public void Show(CharacterModel? model, BodyParts? chosen)
    {
        var isSeen = model?.CharacterGameObject.OrNull() is not null;
        label.Object.ActiveSelf = isSeen && chosen is not null;
        foreach (var (part, shown) in marks.Index())
        {
            shown.Object.ActiveSelf = isSeen;
            if (!isSeen) continue;
            Pin.Put(shown.Object, Camera.Main!, model!.GetEffectPosition((BodyParts)part));
            shown.SetQuietly(part == (int?)chosen);
            if (part == (int?)chosen) ShowName(part, shown.Object.Rect.AnchoredPosition);
        }
    }

    /// <summary>Shows the name of a body part on the side that points away from the character, so that the name does not cover it.</summary>
    void ShowName(int part, Vector2 place)
    {
        var isLeft = place.X < ((RectTransform)marks[(int)BodyParts.Hip].Transform).AnchoredPosition.X;
        label.Pivot = new Vector2(isLeft ? 1 : 0, 0.5f);
        label.AnchoredPosition = place + new Vector2(isLeft ? -20 : 20, 0);
        labelText.Value = names[part];
    }

    protected override void OnStarted()
    {
        var rows = new Rows<Toggle>(mark);
        marks = [.. names.Select((_, part) =>
        {
            var made = rows.Add();
            made.Changed = _ => Chosen?.Invoke((BodyParts)part);
            return made;
        })];
    }
}
