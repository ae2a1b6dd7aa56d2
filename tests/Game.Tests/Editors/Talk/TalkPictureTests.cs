using Kelto.Editors;

namespace Kelto.Tests;

public class TalkPictureTests
{
    /// <summary>Moving a portrait on the screen changes its data asset. The offset is the same in every character slot.</summary>
    [Fact]
    public void PortraitHasTheSameOffsetInEverySlot()
    {
        using var world = new World();
        const string record = "config/portraits/fuzhou-ai_full.json";
        const string shared = "# 所有造型共用\nfuzhou-ai_full.asset: shoudeng-quan_full.asset\n";
        using var bench = new Workbench([.. Workbench.FindTemplates("talk"), "scenes/TalkPicture.xml", "sprites/places/bg_ferry.svg", "sprites/interface/story_words.svg", "sprites/interface/story_rule.svg",
            "sprites/foes/fuzhou-ai.svg", "sprites/foes/shoudeng-quan.svg", record]);
        world.Run(async () =>
        {
            await Scenes.Open("TalkPicture");
            var tool = Scenes.Find<TalkSceneCGAdjust>()!;
            await MainThread.Until(() => tool.fullBodyCGAssetMenusArray.Length > 0);
            var places = Scenes.FindObject("TalkUICanvas/TalkUI/Actor_Group")!;
            var (a, b) = (places.Child("Actor_A_CG")!, places.Child("Actor_B_CG")!);
            var (originA, originB) = (a.Transform.LocalPosition, b.Transform.LocalPosition);
            b.Transform.LocalPosition += Vector3.UnitX;
            await MainThread.NextFrame();
            Assert.Null(tool.nowFullBodyCGAssetMenu);

            // The tool does not ask about the first portrait, which replaces the placeholder.
            b.Get<Image>()!.Sprite = await Assets.Load<Sprite>("fuzhou-ai_full");
            await MainThread.Until(() => tool.nowFullBodyCGAssetMenu is not null);
            var offset = tool.nowFullBodyCGAssetMenu!.talkSceneOffset;
            Assert.Equal(originB + offset, b.Transform.LocalPosition);
            b.Transform.LocalPosition += new Vector3(50, 12, 0);
            await MainThread.NextFrame();
            Assert.Equal(offset + new Vector3(50, 12, 0), tool.nowFullBodyCGAssetMenu.talkSceneOffset);
            Assert.True(tool.HasChanges);

            tool.ChangeA();
            Assert.Equal((true, false, originB), (a.ActiveSelf, b.ActiveSelf, b.Transform.LocalPosition));
            Assert.Equal((originA + offset + new Vector3(50, 12, 0), "fuzhou-ai_full"), (a.Transform.LocalPosition, a.Get<Image>()!.Sprite!.Name));

            // Selecting another portrait asks about the changes. "No" restores the previous portrait.
            a.Get<Image>()!.Sprite = await Assets.Load<Sprite>("shoudeng-quan_full");
            await InputFeed.Tap("Sheet/No");
            await MainThread.Until(() => a.Get<Image>()!.Sprite!.Name == "fuzhou-ai_full");

            // An error in another file is reported, but does not prevent the save.
            bench.Write("templates/talk/Other.xml", "<");
            var saving = tool.Save();
            await InputFeed.Tap("Sheet/Yes");
            Assert.Equal((true, false), (await saving, tool.HasChanges));
            bench.Write("templates/talk/Other.xml", "<Object/>");

            tool.size.Focus();
            tool.size.Value = "abc";
            tool.size.Leave();
            await MainThread.NextFrame();
            Assert.False(tool.HasChanges);

            // The save button also saves the text that the author is still typing.
            tool.up.Focus();
            InputFeed.Type("130");
            await InputFeed.Tap("ToolsList/SaveButton");
            await MainThread.Until(() => bench.Read(record).Contains("\"50 130 0\""));

            // A change that another author has saved appears here, and does not count as a change of this author.
            await Replace("50 130 0", "50 140 0");
            await MainThread.Until(() => tool.nowFullBodyCGAssetMenu!.talkSceneOffset.Y == 140);
            Assert.False(tool.HasChanges);

            // If both have changed the position, saving asks which one to keep.
            a.Transform.LocalPosition += Vector3.UnitX;
            await MainThread.NextFrame();
            await Replace("50 140 0", "60 140 0");
            var conflict = tool.Save();
            await InputFeed.Tap("Sheet/No");
            Assert.False(await conflict);
            await Replace("60 140 0", "50 140 0");

            // A picture can use the record of another one, as those of all outfits do.
            bench.Write("config/portraits/keys.txt", shared);
            Assert.Empty(await ContentSources.TakeUp());
            a.Get<Image>()!.Sprite = await Assets.Load<Sprite>("shoudeng-quan_full");
            await InputFeed.Tap("Sheet/Yes");
            await MainThread.Until(() => tool.nowFullBodyCGAssetMenu!.Name == "shoudeng-quan_full");
            // Positions on the screen are not exact, but files contain round numbers.
            a.Transform.LocalPosition += new Vector3(0, 5.00003f, 0);
            await MainThread.NextFrame();
            // Closing the window during a save loses nothing. If the baker is slow, the tool asks whether to leave at once, and the author waits.
            var (last, leaving) = (tool.Save(), tool.MayLeave());
            while (!leaving.IsCompleted)
            {
                if (Questions.AreOpen) await InputFeed.Tap("Sheet/No");
                await MainThread.NextFrame();
            }
            Assert.True(await leaving);
            Assert.True(await last);

            async Task Replace(string old, string offset)
            {
                bench.Write(record, bench.Read(record).Replace(old, offset));
                Assert.Empty(await ContentSources.TakeUp());
                tool.TakeUpContent();
                await MainThread.Until(() => Values.Write(tool.fullBodyCGAssetMenusArray.Single().talkSceneOffset) == offset);
            }
        });
        Assert.Equal(shared, bench.Read("config/portraits/keys.txt"));
        Assert.Equal("""{ "name": "fuzhou-ai_full", "type": "Image", "talkSceneOffset": "50 145 0" }""", bench.Read(record).Trim());
    }
}
