/*
 * Drives the CheerUp scene in a test world and checks how skills are given to two slots. A tap on
 * a slot's tray opens its choices, a tap on an entry picks a skill, and Yes or No settles it. The
 * steps build on each other: the first slot can take skill 1 at the end because the second slot
 * gave it up before.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class CheerUpTests
{
    /// <summary>
    /// The first slot has skill 3 and the second slot has skill 1. Skill 6 requires a higher player level, skill 7 also requires more cleared stages.
    /// </summary>
    [Fact]
    public void SkillFitsOneSlotAndLockedSkillExplainsWhy()
    {
        using var world = new World();
        world.Open("CheerUp");
        world.Run(async () =>
        {
            await MainThread.Until(() => Scenes.Find<CheerUpSkillButton>() is { presetID: > 0 });
        });
        var (places, picker) = (Scenes.FindAll<CheerUpSkillButton>().OrderBy(place => place.index).ToArray(), Scenes.Find<Editors.CheerUpSample>()!.picker);
        var told = new List<(int, int)>();
        // Records the confirmed changes in place of the picker's handler, so a refused choice
        // shows up as an empty list.
        picker.UpdateData = (place, skill) => told.Add((place.index, skill));

        Tap("First/Tray");
        Assert.Equal("大碗飯", Text("Chosen/Name"));
        Assert.Equal(["", "應援2", "", "", "", "", "LV20\n限制", "LV25\n第20關\n限制"], Entries().Select(entry => entry.limitText.Value));
        // Entry 1 is blocked because the second slot holds that skill, entries 6 and 7 because of
        // their limits.
        Assert.Equal([1, 6, 7], Entries().Index().Where(entry => !entry.Item.button.Interactable).Select(entry => entry.Index));
        world.Tap(Entries()[4].button);
        Tap("Answers/No");
        Assert.Empty(told);

        Tap("Second/Tray");
        world.Tap(Entries()[0].button);
        Tap("Answers/Yes");
        Assert.Equal([(1, 0)], told);
        Assert.Equal([3, 0], places.Select(place => place.presetID));

        // A skill that was removed from its slot can be selected again.
        Tap("First/Tray");
        world.Tap(Entries()[1].button);
        Tap("Answers/Yes");
        Assert.Equal("添燈油", Text("First/Text"));

        // Sorted by sibling index, an entry's position equals its skill ID, and entry 0 clears the
        // slot.
        static List<CheerUpSkillIcon> Entries() => [.. Scenes.FindAll<CheerUpSkillIcon>().OrderBy(entry => entry.Transform.SiblingIndex)];

        void Tap(string path)
        {
            world.Step(10);
            world.Tap(Find(path).Get<Button>()!);
        }

        static string Text(string path) => Find(path).Get<Text>()!.Value;
    }

    static SceneObject Find(string path)
        => Scenes.FindObject(path) ?? throw new InvalidOperationException($"There is no {path}.");
}
