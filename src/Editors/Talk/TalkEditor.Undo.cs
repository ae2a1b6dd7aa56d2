using Kelto.Editors.Plots;

namespace Kelto.Editors;

public sealed partial class TalkEditor
{
    /// <summary>File texts of the open story after each change of the author, the oldest first. Undo shows an earlier one again.</summary>
    readonly List<string> steps = [];

    /// <summary>Index in <see cref="steps"/> of the text that is displayed.</summary>
    int step;

    /// <summary>Last text that was checked for <see cref="steps"/>.</summary>
    string? checkedText;

    /// <summary>Ctrl + Z takes back the last change, and Ctrl + Shift + Z repeats it.</summary>
    void FollowSteps()
    {
        if (Input.IsShortcut && Input.WasPressed(Key.Z)) GoTo(Input.IsShift ? 1 : -1);
        // Wait until the author has ended the drag or has left the input field, so that a single undo takes back the whole drag or text.
        else if (!Input.IsDown(Key.MouseLeft) && InputField.Focused.OrNull() is null) AddStep();
    }

    void GoTo(int direction)
    {
        if (story is null) return;
        InputField.Focused.OrNull()?.Leave();
        written = story.Write(out var order);
        AddStep();
        if (step + direction < 0 || step + direction >= steps.Count)
        {
            foot.Say(direction < 0 ? "沒有可以復原的了" : "沒有可以重做的了");
            return;
        }
        step += direction;
        var again = MakeStory(Menu!.plotNumber, steps[step]);
        ShowAgain(again, again.Plot.Menu.plotParagraphs.Count == order.Count ? order : []);
        checkedText = steps[step];
    }

    void AddStep()
    {
        if (story is null || written is null || written == checkedText) return;
        checkedText = written;
        // Do not offer this text for undo if the editor could not read it again, for example because of a forbidden name.
        if (steps.Count > 0 && written == steps[step] || story.FindLost(story.Write(out var order), order) is not null) return;
        if (steps.Count > 0) steps.RemoveRange(step + 1, steps.Count - step - 1);
        steps.Add(written);
        step = steps.Count - 1;
    }

    void ForgetSteps()
    {
        steps.Clear();
        (step, checkedText) = (0, null);
    }
}
