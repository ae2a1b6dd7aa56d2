/*
 * Loads the shipped animator controllers and checks them against the state names listed here. Each
 * test creates a World, opens the shipped content and then lets World.Run step the engine until
 * the controller is loaded; only then can its states and clips be read. One test looks for missing
 * states and the wrong first state, the other for clips in an order that would give a state the
 * wrong length.
 */
namespace Kelto.Tests;

public class AnimatorTests
{
    /// <summary>
    /// State names separated by spaces or line breaks. Their order does not matter. It is a
    /// constant because attribute arguments must be, and one case below appends a further name to
    /// it.
    /// </summary>
    const string Battle = """
        Stand01 Stand02 Start Exit Victory Fighting Counter Condition01 1_Condition01 2_Condition01
        CloseJump01_01 CloseJump01_02 CloseJump01_03 CloseJump01_04 CloseJump02_00 CloseJump02_01 CloseJump02_02
        CloseAtk01_01 CloseAtk01_02 CloseAtk01_03 CloseAtk02_01 CloseAtk02_02 CloseAtk02_03 CloseAtk02_04
        CloseAtk03_01 CloseAtk03_02 CloseAtk03_03 CloseAtk03_04 FarAtk01_00 FarAtk01_01 FarAtk01_02 FarAtk01_03
        AtkFall01_01 1_AtkFall01_02 2_AtkFall01_02 AtkFall02_01 1_AtkFall02_02 2_AtkFall02_02 AtkFall03_01 1_AtkFall03_02 2_AtkFall03_02
        CounterFall01_00 CounterFall01_01 CounterFall01_02 CounterFall01_03 CounterFall01_04 Move_01 Move_04 Move_05
        1_BeatenS01 2_BeatenS01 1_BeatenS02 2_BeatenS02 1_BeatenS03 1_BeatenS04 1_BeatenS05 1_Dodge_01 1_Dodge_02 2_Dodge_01 2_Dodge_02
        Array01_01 Array01_02 Array01_03 1_Array01_01 1_Array01_02 1_Array01_03 2_Array01_01 2_Array01_02 2_Array01_03
        """;

    const string Dorm = """
        Idle DeadStand Walk Turn01 Turn02 Pick Fall StandShow01 StandShow02 TouchStart01 TouchStart02 TouchStart03
        TouchEnd01 TouchEnd02 TouchEnd03 Pock01 Pock02 Pock03 SGift01 SGift02 SGift03 RGift01
        """;

    /// <summary>
    /// Each case gives a controller's name without its extension, the states it must have, and the
    /// state that must come first in its list.
    /// </summary>
    [Theory]
    [InlineData("PoleWeapon", Battle, "Stand01")]
    [InlineData("HeavyWeapon", Battle, "Stand01")]
    [InlineData("ShortWeapon", Battle, "Stand01")]
    [InlineData("SmallArms", Battle, "Stand01")]
    [InlineData("ThrowWeapon", Battle, "Stand01")]
    [InlineData("suobei-huan", Battle, "Stand01")]
    [InlineData("shoudeng-quan", Battle, "Stand01")]
    [InlineData("fuzhou-ai", Battle, "Stand01")]
    [InlineData("sancha-weng", Battle, "Stand01")]
    [InlineData("kongtai-yi", Battle, "Stand01")]
    [InlineData("canxiang-ou", Battle, "Stand01")]
    [InlineData("shuangzhong-he", Battle, "Stand01")]
    [InlineData("wangzhan-che", Battle, "Stand01")]
    [InlineData("menyao-gui", Battle, "Stand01")]
    [InlineData("shuyao-guan", Battle, "Stand01")]
    [InlineData("xunjiang-chi", Battle, "Stand01")]
    [InlineData("baimian-longju", Battle + " UltWait01", "Stand01")]
    [InlineData("DormGentle", Dorm, "Idle")]
    [InlineData("DormEnergy", Dorm, "Idle")]
    [InlineData("DormNatural", Dorm, "Idle")]
    [InlineData("DormIndifferent", Dorm, "Idle")]
    [InlineData("DormArrogant", Dorm, "Idle")]
    [InlineData("DisplayedCharacterAnimator", "Energy01 Energy02 Energy03 Energy04", "Energy01")]
    [InlineData("Spa", "Chair1 Chair2 Chair3", "Chair1")]
    public void AnimatorsHaveAllStatesThatTheGameUses(string name, string states, string first)
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        AnimatorController? controller = null;
        // Run returns only when the load has ended, so the variable is set before the next line
        // reads it.
        world.Run(async () => controller = await Assets.Load<AnimatorController>(name + ".controller"));
        var known = controller!.Layers[0].States;
        Assert.Equal(first, known[0].Name);
        // A null separator splits at any white space, including the line breaks of the constants.
        // A state without motions counts as missing, while additional states are allowed. On
        // failure, the assertion shows the names that are left over.
        Assert.Empty(states.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Except(known.Where(state => state.Motions.Length > 0).Select(state => state.Name)));
    }

    /// <summary>A state gets the length of the first clip whose name contains the name of the state, and which no earlier state has taken.</summary>
    [Fact]
    public void StateLengthIsThatOfItsClip()
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        AnimatorController? controller = null;
        world.Run(async () => controller = await Assets.Load<AnimatorController>("PoleWeapon.controller"));
        var names = controller!.Clips.Select(clip => clip.Name).ToList();
        // The names of other clips contain these names too: "1_Array01_01" contains "Array01_01".
        // If it came first in the list, the state would get its length, so the clip with the exact
        // name must precede it.
        foreach (var state in (string[])["Array01_01", "Array01_02", "Array01_03", "Condition01"])
            Assert.Equal(state, names.First(name => name.Contains(state)));
    }
}
