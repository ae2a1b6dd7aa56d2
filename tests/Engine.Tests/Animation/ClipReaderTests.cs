/*
 * Checks that text in the clip language is parsed by ClipReader and moves scene objects as its
 * numbers say. Most tests build a small body, parse their text with Read, sample a clip at a
 * chosen time and compare the transforms that result. Tests that create scene objects open a World
 * first and keep it to their end. Sampling changes the objects in place, so the order of samples
 * within a test matters.
 */
namespace Engine.Tests;

public class ClipReaderTests
{
    /// <summary>
    /// One reader takes the texts in order, so a later text can refer to or replace what an earlier
    /// one defined. The fixed file name is the one that the error tests expect in messages.
    /// </summary>
    static AnimationClip[] Read(params string[] texts)
    {
        var reader = new ClipReader();
        foreach (var text in texts) reader.Read(text, "moves.clips");
        return reader.Clips;
    }

    /// <summary>
    /// Body, chest and both arms lie at the origin, and each pos_ object hangs one unit below its
    /// arm. The left arm starts with a turn of 90 degrees about Y and the right one with none, so
    /// the two sides have different axes at rest.
    /// </summary>
    static SceneObject Body()
    {
        var body = new SceneObject("body");
        var chest = new SceneObject("Chest", body);
        foreach (var side in (string[])["L", "R"])
        {
            var arm = new SceneObject("Arm_" + side, chest);
            arm.Transform.LocalAngles = new Vector3(0, side == "L" ? 90 : 0, 0);
            new SceneObject("pos_" + side, arm).Transform.LocalPosition = -Vector3.UnitY;
        }
        return body;
    }

    /// <summary>
    /// The distance counts the error on the three axes together, which leaves room for the rounding
    /// of rotations.
    /// </summary>
    static void AssertNear(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} is not {expected}.");

    [Fact]
    public void PoseVerbsMoveBothSidesOfBodyAlike()
    {
        using var world = new World();
        var body = Body();
        // Removes the turn that Body gives the left arm, so that both arms start alike.
        body.Child("Chest/Arm_L")!.Transform.LocalRotation = Quaternion.Identity;
        var clips = Read("""
            pose reach
              Chest  bow 0 0 90       # turns to her left
              Arm_R  swing 90
              Arm_L  swing 0 90
            clip a 1
              0 reach
            clip b 1
              0 mirror reach
            clip c 1
              0 Chest bow 90
                Arm_R swing 0 90
                Arm_L swing 0 90
            """);
        // The shoulders are at the origin, so this position is also the direction of an arm of
        // length 1: (0, -1, 0) when it hangs.
        Vector3 Hand(char side) => body.Child($"Chest/Arm_{side}/pos_{side}")!.Transform.Position;

        clips[0].Sample(body, 0);
        // Swing 90 lifts the right hand to +Z and the chest's turn of 90 takes it to -X. Swing 0
        // 90 puts the left hand out at -X, which the same turn takes to -Z.
        AssertNear(-Vector3.UnitX, Hand('R'));
        AssertNear(-Vector3.UnitZ, Hand('L'));
        clips[1].Sample(body, 0);
        // Mirroring swaps the sides and negates X: the right hand's -X becomes the left hand's +X,
        // and the left hand's -Z passes to the right hand unchanged.
        AssertNear(Vector3.UnitX, Hand('L'));
        AssertNear(-Vector3.UnitZ, Hand('R'));
        clips[2].Sample(body, 0);
        // The same swing numbers lead each arm outward on its own side. The bow turns the chest
        // about X, so hands on that axis stay where they are while the chest's up tips to +Z.
        AssertNear(Vector3.UnitX, Hand('R'));
        AssertNear(-Vector3.UnitX, Hand('L'));
        AssertNear(Vector3.UnitZ, body.Child("Chest")!.Transform.Up);
    }

    [Fact]
    public void DependentValueIsResetWhenLaterPoseMovesItsJoint()
    {
        using var world = new World();
        var body = Body();
        var clips = Read("""
            pose waiting
              Arm_R  swing 0 30
              pos_R  swing 0 60 with Arm_R
            pose waving
              Arm_R  swing 90
            clip wait 1
              0 waiting
                Arm_R add swing 5
            clip wave 1
              0 mirror waiting mirror waving
            """);
        // The added swing only adjusts the arm's pose, so the pos_R value that depends on Arm_R
        // must survive it.
        clips[0].Sample(body, 0);
        Assert.NotEqual(Quaternion.Identity, body.Child("Chest/Arm_R/pos_R")!.Transform.LocalRotation);
        // The second pose sets the arm anew without naming pos, so the dependent swing of the
        // first pose must go. Both poses are mirrored, so the left side shows the result.
        clips[1].Sample(body, 0);
        Assert.Equal(Quaternion.Identity, body.Child("Chest/Arm_L/pos_L")!.Transform.LocalRotation);
    }

    [Fact]
    public void AimedWeaponKeepsItsDirectionWhileArmMoves()
    {
        using var world = new World();
        var body = Body();
        body.Transform.LocalAngles = new Vector3(0, 90, 0);
        var clip = Read("clip a 1\n0 Chest bow 20 10 30\nArm_L swing 50 20\npos_L aim 30 0 0 2\n1 pos_L aim 150")[0];
        var weapon = body.Child("Chest/Arm_L/pos_L")!.Transform;
        clip.Sample(body, 0);
        // The aim is measured in the body's frame, whatever the chest and arm do. 30 degrees up
        // gives (0, 0.5, cos 30), and the body's turn of 90 takes +Z to +X.
        AssertNear(new Vector3(MathF.Cos(MathF.PI / 6), 0.5f, 0), weapon.Forward);
        // The hand is worked out from the arm, since the clip has moved the weapon off its rest
        // place by the last aim number, 2 units along its direction.
        var hand = weapon.Parent!.ToWorld(-Vector3.UnitY);
        AssertNear(hand + weapon.Forward * 2, weapon.Position);
        // Halfway between 30 and 150 degrees the aim is 90, which is straight up.
        clip.Sample(body, 0.5f);
        AssertNear(Vector3.UnitY, weapon.Forward);
    }

    [Fact]
    public void LimbsFollowHandsAndFeet()
    {
        using var world = new World();
        var figure = new SceneObject("figure");
        // Takes a position in world space, so joints must be made from the root outward and before
        // the figure is turned. Moving a parent later would carry its children off these
        // coordinates.
        SceneObject Joint(string name, SceneObject above, float x, float y, float z = 0)
        {
            var joint = new SceneObject(name, above);
            joint.Transform.Position = new Vector3(x, y, z);
            return joint;
        }
        var hips = Joint("Hips", figure, 0, 0.64f);
        var leg = Joint("Leg_L", Joint("Thigh_L", hips, -0.06f, 0.62f), -0.06f, 0.35f);
        var foot = Joint("Foot_L", leg, -0.06f, 0.08f);
        // The hock starts 0.02 behind the line from haunch to paw, while the knee above starts
        // right on its line. The checks below expect the first to bend back and the second ahead.
        var hock = Joint("Hock", Joint("Haunch", hips, 0, 0.62f), 0, 0.35f, -0.02f);
        var paw = Joint("Paw", hock, 0, 0.08f);
        // The innermost call runs first, so the chain is made from shoulder to grip. Its segments
        // of 0.2, 0.17 and 0.05 give a reach of 0.42.
        SceneObject Arm(string side, float x)
            => Joint("grip_" + side, Joint("Hand_" + side, Joint("Fore_" + side, Joint("Arm_" + side, hips, x, 1), x, 0.8f), x, 0.63f), x, 0.58f);
        var (left, right) = (Arm("L", -0.12f), Arm("R", 0.12f));
        // Turned only after the joints are placed. From here on world axes differ from the
        // figure's, so a clip that mixed up the two would miss the expected places.
        figure.Transform.LocalAngles = new Vector3(0, 90, 0);

        var clips = Read("""
            clip lunge 1
              0  Hips    move 0 -.15 .05 bow 12 5 -30
                 Foot_L  step .05 0 .2
                 Paw     step 0 .05 -.1
                 Arm_R   swing 50 -20
                 grip_R  aim 20 -10
                 grip_L  grip grip_R .05
            clip reach 1
              0  grip_R  aim 0 -90
                 grip_L  grip grip_R 2
            clip drink 1
              0  Hips    move 0 -.15 .05 bow 12 5 -30
                 grip_L  reach .05 .85 .3
            """);
        clips[0].Sample(figure, 0);
        Vector3 InBody(SceneObject part) => figure.Transform.ToLocal(part.Transform.Position);
        // The step counts from the foot's rest place and ignores the moving hips. Its sideways
        // number points outward, so for the left foot X is -0.06 - 0.05 = -0.11.
        AssertNear(new Vector3(-0.11f, 0.08f, 0.2f), InBody(foot));
        AssertNear(figure.Transform.Forward, foot.Transform.Forward);
        Assert.True(InBody(leg).Z > 0.15f, "The knee points ahead.");
        AssertNear(new Vector3(0, 0.13f, -0.1f), InBody(paw));
        Assert.True(InBody(hock).Z < -0.1f, "A hind leg bends back.");
        AssertNear(right.Transform.Position + right.Transform.Forward * 0.05f, left.Transform.Position);

        // The shaft is longer than the arm. The hand must grip the shaft below the shoulder.
        clips[1].Sample(figure, 0);
        // The shaft points from the right grip across to the left. The shoulders stand at 0.12 and
        // -0.12, so the point below the left one is 0.24 along it, far short of the 2 that the
        // clip asks for.
        var along = Vector3.Dot(left.Transform.Position - right.Transform.Position, right.Transform.Forward);
        Assert.Equal(0.24f, along, 0.01f);
        // The length along the shaft says nothing about a hand beside it, so this also checks that
        // the hand lies on the shaft.
        Assert.True(Vector3.Distance(right.Transform.Position + right.Transform.Forward * along, left.Transform.Position) < 0.002f);

        clips[2].Sample(figure, 0);
        // A reach names a place in the figure's space instead of an offset from rest. Its sideways
        // number is again outward, so .05 becomes -0.05 on the left.
        AssertNear(new Vector3(-0.05f, 0.85f, 0.3f), InBody(left));
    }

    [Fact]
    public void CurveIsSmoothAndDoesNotOvershootItsKeys()
    {
        using var world = new World();
        var body = Body();
        var chest = body.Child("Chest")!.Transform;
        // Gives the chest a rest height that no key mentions.
        chest.LocalPosition = Vector3.UnitY;
        var clip = Read("clip a 3\n0 Chest move 0\n1 Chest move 1\n2 Chest move 2\n3 Chest move 0 0 0 hold")[0];
        float At(float time)
        {
            clip.Sample(body, time);
            // Even the key "move 0 0 0" must leave Y at 1, so a move counts from the rest
            // position, and repeated samples must not add up.
            Assert.Equal(1, chest.LocalPosition.Y);
            return chest.LocalPosition.X;
        }
        Assert.Equal(1, At(1));
        // The curve must run through the middle key at about 1 unit per second. Easing to a stop
        // at each key with a smoothstep would give only about 0.056 here.
        Assert.InRange(At(1.1f) - At(0.9f), 0.19f, 0.23f);
        // The start is eased, as a straight line would already be at 0.1. Near the peak the curve
        // must flatten too, above the 1.9 of a straight line but not beyond 2.
        Assert.InRange(At(0.1f), 0, 0.03f);
        Assert.InRange(At(1.9f), 1.97f, 2);
        // A key marked hold keeps the former value until its own time and then jumps.
        Assert.Equal((2, 0), (At(2.9f), At(3)));
    }

    [Fact]
    public void ClipSetsNumbersSwitchesAndColors()
    {
        using var world = new World();
        var body = Body();
        var light = body.Child("Chest/Arm_R")!.Add<Camera>();
        // The key at .5 stands after the one at 1, so keys need not be written in order of time.
        var clip = Read("""
            clip flash 1
              0  Arm_R Camera.Background #ff000080 Camera.Near 1 Camera.Enabled 1
              1  Arm_R Camera.Background #0000ff Camera.Near 3 linear
              .5 Arm_R Camera.Enabled 0 hold
            """)[0];
        clip.Sample(body, 0.5f);
        // Linear from 1 to 3, so 2 at half time. The switch turns off exactly at its key.
        Assert.Equal(2, light.Near);
        Assert.False(light.Enabled);
        // Going back before the key must switch it on again, since a sample depends on its time
        // and not on the samples before.
        clip.Sample(body, 0.4f);
        Assert.True(light.Enabled);
        clip.Sample(body, 1);
        Assert.Equal(new Color(0, 0, 1), light.Background);
        clip.Sample(body, 0);
        // The last two hex digits are alpha: 80 is 128 / 255, about 0.502. The colour without them
        // above is opaque.
        Assert.Equal(0.5f, light.Background.A, 0.01f);

        var band = body.Child("Chest")!.Add<LineRenderer>();
        var shared = band.SharedMaterial = new Material(Shader.BuiltIn("Particle"));
        Read("clip fade 1\n0 Chest LineRenderer.Material._Opacity 1\n1 Chest LineRenderer.Material._Opacity 0 linear")[0].Sample(body, 0.75f);
        // Opacity is 1 - 0.75 = 0.25 on the renderer's material, while the shared one keeps 0.
        // Animating one renderer must not change others that use the same material.
        Assert.Equal((0.25f, 0), (band.SharedMaterial!.Get<float>("_Opacity"), shared.Get<float>("_Opacity")));
    }

    [Fact]
    public void LaterFileReplacesPosesAndClipsOfEarlierFile()
    {
        using var world = new World();
        // The second text replaces clip a, derives c from b with one more key, and redefines the
        // pose only after its clips. Pose names must therefore be resolved after the last text,
        // not while a line is read.
        var clips = Read("pose up\nChest move 0 9\nclip a 1\n0 up\nclip b 1\n0 up", "clip a 2 loop\n0 up\nclip c like b\n.5 Chest move 0 3\npose up\nChest move 0 1");
        Assert.Equal(["a 2", "b 1", "c 1"], clips.Select(clip => $"{clip.Name} {clip.Length}"));
        var body = Body();
        // Clip c has b's key at 0 and its own at .5, whose value lasts to the end. Clip b comes
        // from the first text but must show the new pose's 1, not 9.
        clips[2].Sample(body, 1);
        Assert.Equal(3, body.Child("Chest")!.Transform.LocalPosition.Y);
        clips[1].Sample(body, 1);
        Assert.Equal(1, body.Child("Chest")!.Transform.LocalPosition.Y);
    }

    /// <summary>
    /// Lines count from 1, and the number must be that of the faulty line even when the clip began
    /// earlier. A decimal comma, as in 0,5, is no number. Read also fetches the clips, so an error
    /// may arise in parsing or when the clips are built.
    /// </summary>
    [Theory]
    [InlineData("Chest bow 3", "moves.clips(1): This line belongs to no pose or clip")]
    [InlineData("pose a\nclip b 1\n0 guard", "moves.clips(3): There is no pose \"guard\"")]
    [InlineData("clip b 1\n0\nChest bend 3", "moves.clips(3): There is no action \"bend\"")]
    [InlineData("clip b 1\n0\nChest bow 0,5", "moves.clips(3): \"bow\" needs numbers after it")]
    [InlineData("clip b", "moves.clips(1): The line is incomplete")]
    [InlineData("clip b like c", "moves.clips(1): There is no clip \"c\"")]
    public void FaultyLineIsReportedWithItsNumber(string text, string problem)
        => Assert.Contains(problem, Assert.Throws<ContentException>(() => Read(text)).Message);
}
