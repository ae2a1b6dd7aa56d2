/*
 * Tests the path of an animator controller from authored text to a playing Animator. Bake turns
 * XML and clip texts into the bytes of a controller file, a ContentFolder offers them to Content,
 * and Assets.Load reads them back. The first two tests check the loaded states, clips and
 * behaviours, and the last one checks the messages for faulty input, which must already fail while
 * baking.
 */
using System.Text;

namespace Engine.Tests;

public class AnimationFileTests
{
    /// <summary>
    /// Nod lasts 0.5 seconds and has the marker "low". The two notes, one on its own line and one
    /// behind a key, are there to show that comments are dropped.
    /// </summary>
    const string Clips = "# An author's note\nclip Idle 2 loop\n0 Head bow 0 # another note\nclip Left 1\n0 Head bow 0 0 40\nclip Right 1\n0 Head bow 0 0 -40\nclip Nod .5\n0 Head bow 20\n.25 Head bow 0\nmark low";

    /// <summary>
    /// The authored names match these fields without regard to case: the attribute "place" fills
    /// Place, and nested Inner elements fill the list Inner.
    /// </summary>
    class Mark
    {
        [Authored] public float Time;
        [Authored] public Vector3 Place;
        [Authored] public List<Mark> Inner = [];
    }

    class Marks : StateBehaviour
    {
        [Authored] public string? Title;
        [Authored] public List<Mark> Mark = [];
    }

    /// <summary>
    /// Replaces the folder of authored files by a lookup. "nod.xml" is the text under test, and
    /// null means that the file does not exist.
    /// </summary>
    static byte[] Bake(string text) => AnimationFile.BakeController("nod", name => name switch
    {
        "nod.xml" => text,
        "body.clips" => Clips,
        "base.xml" => "<StateMachine clips=\"body\" fade=\"0\"><State name=\"Nod\" next=\"Idle\" speed=\"0.5\"><Marks><Mark time=\"low\"/><Mark time=\"low +0.1\"/></Marks></State></StateMachine>",
        "more.clips" => "clip Nod 1\n0 Head bow 40\n.8 mark low\n.4 mark low",
        _ => null,
    });

    [Fact]
    public void ControllerFileContainsClipsAndBehaviours()
    {
        using var world = new World();
        using var folder = new ContentFolder();
        var baked = Bake("""
            <StateMachine clips="body" fade="0">
              <State name="Nod" next="Idle" speed="0.5">
                <Marks title="a"><Mark time="0.25" place="1 2 3"><Inner time="1"/></Mark><Mark time="0.5"/></Marks>
              </State>
              <State name="Look" blend-by="side"><Motion clip="Left" x="-1"/><Motion clip="Right" x="1"/></State>
              <FromAny state="Look" when="side isnot 0"/>
            </StateMachine>
            """);
        Assert.DoesNotContain("note", Encoding.UTF8.GetString(baked));
        folder.Add("controller", "nod.controller", baked);
        Content.Open(folder.Path);
        var animator = new SceneObject("body").Add<Animator>();
        // The clips address their targets by path below the animator, so the Head must be its
        // child.
        new SceneObject("Head", animator.Object);
        world.Run(async () => animator.Controller = await Assets.Load<AnimatorController>("nod.controller"));

        // Idle has no State element and comes from its clip alone. Left and Right are only motions
        // of Look and get no states of their own.
        Assert.Equal(["Idle", "Nod", "Look"], animator.Controller!.Layers[0].States.Select(state => state.Name));
        var marks = Assert.Single(animator.GetBehaviours<Marks>());
        Assert.Equal(("a", 2, new Vector3(1, 2, 3), 1), (marks.Title, marks.Mark.Count, marks.Mark[0].Place, marks.Mark[0].Inner[0].Time));
        animator.SetTrigger("Nod");
        world.Step();
        // The clip takes 0.5 seconds, and at speed 0.5 the state takes 1.
        Assert.Equal(("Nod", 1), (animator.State().Name, animator.State().Length));
        // These 1.2 seconds exceed the length of 1, so the state moves on to its next one.
        world.Step(4, 0.3f);
        Assert.Equal("Idle", animator.State().Name);
        // The value -1 meets the FromAny condition and selects the clip Left alone. It turns the
        // head by 40 degrees, and -sin 40° is about -0.64, just beyond the limit below.
        animator.SetFloat("side", -1);
        world.Step(2);
        Assert.True(animator.Object.Child("Head")!.Transform.Forward.X < -0.6f);
    }

    [Fact]
    public void ControllerInheritsFromAnotherController()
    {
        using var world = new World();
        using var folder = new ContentFolder();
        // Names only what differs from "base": the clips, the first state, the speed and the
        // marks. "base" puts two marks on Nod, so a result with more than one mark would mean that
        // the lists were merged.
        folder.Add("controller", "nod.controller", Bake("""
            <StateMachine like="base" clips="more" first="Nod"><State name="Nod" speed="2"><Marks title="own"><Mark time="low 2"/></Marks></State></StateMachine>
            """));
        Content.Open(folder.Path);
        AnimatorController? controller = null;
        world.Run(async () => controller = await Assets.Load<AnimatorController>("nod.controller"));
        var nod = Assert.Single(controller!.Layers[0].States, state => state.Name == "Nod");
        // Nod is first because of the attribute "first". Next and Fade come from "base", while the
        // clip length of 1 (instead of 0.5) and the speed of 2 (instead of 0.5) come from the
        // derived controller.
        Assert.Equal((nod, "Idle", 0, 1, 2), (controller.Layers[0].States[0], nod.Next, nod.Fade, nod.Motions[0].Clip.Length, nod.Speed));

        // Both controllers have this behaviour, and the settings of the derived one are used. "low" is a marker of the derived controller's clip.
        var marks = Assert.IsType<Marks>(Assert.Single(nod.Behaviours));
        Assert.Equal(("own", 0.4f), (marks.Title, Assert.Single(marks.Mark).Time));
        var animator = new SceneObject("body").Add<Animator>();
        animator.Controller = controller;
        // A third "low" does not exist, and neither does a state "Hit". Both lookups return null
        // instead of throwing.
        Assert.Equal((0.4f, null, null), (animator.GetMarkerTime("Nod", "low", 2), animator.GetMarkerTime("Nod", "low", 3), animator.GetMarkerTime("Hit", "low")));
    }

    /// <summary>
    /// Each case has one wrong name or condition. The number in "nod.xml(2)" is the line of the
    /// faulty element, which is why the texts contain a line break. Only a part of each message is
    /// compared.
    /// </summary>
    [Theory]
    [InlineData("<StateMachine clips=\"body\">\n<State name=\"Nod\"><Marks><Mark time=\"loww\"/></Marks></State></StateMachine>",
        "nod.xml(2): The clip Nod has no marker \"loww\"; the nearest is \"low\"")]
    [InlineData("<StateMachine clips=\"legs\"/>", "There is no file \"legs.clips\"")]
    [InlineData("<StateMachine clips=\"body\">\n<State name=\"A\"><Motion clip=\"Nodd\"/></State></StateMachine>", "plays the clip \"Nodd\", which does not exist")]
    [InlineData("<StateMachine clips=\"body\">\n<State name=\"A\"><Markz/></State></StateMachine>", "nod.xml(2): There is no StateBehaviour \"Markz\"; the nearest is \"Marks\"")]
    [InlineData("<StateMachine clips=\"body\">\n<FromAny state=\"Nod\" when=\"side over 3\"/></StateMachine>", "\"side over 3\" is not a valid condition")]
    public void FaultyControllerIsNotBaked(string text, string problem)
        => Assert.Contains(problem, Assert.Throws<ContentException>(() => Bake(text)).Message);
}
