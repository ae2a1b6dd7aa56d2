namespace Kelto.Editors;

/// <summary>Asks for the number and the title of a story. A number that is taken is not accepted.</summary>
public sealed class StoryNaming : Inquiry<StoryName>
{
    /// <summary>The texts of a story are numbered from a thousand times its own number on, which must still be a whole number.</summary>
    const int MostNumber = 999_999;

    [Authored] public InputField number = null!;
    [Authored] public InputField words = null!;
    [Authored] public SceneObject taken = null!;

    bool IsFree => !number.Interactable || int.TryParse(number.Value, out var chosen) && chosen is > 0 and <= MostNumber && !StoryFiles.All.Contains(chosen);

    public Task<StoryName?> Ask(string heading, StoryName usual, bool keepsNumber)
    {
        number.SetQuietly($"{usual.Number}");
        number.Interactable = !keepsNumber;
        words.SetQuietly(usual.Title);
        words.Focus();
        return Wait(heading);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        yes.Interactable = IsFree;
        taken.ActiveSelf = !IsFree;
    }

    protected override void Accept()
    {
        if (IsFree) Answer(new StoryName(int.Parse(number.Value), words.Value.Trim()));
    }
}
