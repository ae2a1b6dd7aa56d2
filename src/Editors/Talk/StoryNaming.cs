namespace Kelto.Editors;

/// <summary>A dialog for the number and title of a story. It does not accept a number that is already used.</summary>
public sealed class StoryNaming : Inquiry<StoryName>
{
    /// <summary>Highest number of a story. The numbers of its texts start at 1000 times this number and must fit into an <c>int</c>.</summary>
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
