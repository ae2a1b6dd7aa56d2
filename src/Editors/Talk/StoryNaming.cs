namespace Kelto.Editors;

/// <summary>Asks for the number and the title of a story. A number that is taken is not accepted.</summary>
public sealed class StoryNaming : Inquiry<StoryName>
{
    [Authored] public InputField number = null!;
    [Authored] public InputField words = null!;
    [Authored] public SceneObject taken = null!;

    bool IsFree => !number.Interactable || int.TryParse(number.Value, out var chosen) && chosen > 0 && !StoryFiles.All.Contains(chosen);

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
