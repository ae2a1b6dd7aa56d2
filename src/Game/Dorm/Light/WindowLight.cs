namespace Kelto.DormScene;

/// <summary>Lays the light of a window on the floor before it, and a beam between them: the higher the window, the farther from the wall. It follows while the room is furnished.</summary>
public sealed class WindowLight : Component
{
    /// <summary>How far into the room the light falls, from the foot of the wall and for each unit of height.</summary>
    const float Nearest = 0.5f, Slant = 1.5f;

    /// <summary>Just over carpets.</summary>
    const float Height = 0.045f;

    /// <summary>Where furniture is shown by itself, there is no floor.</summary>
    const float HighestWindow = 5;

    /// <summary>How much of the light is seen in the air.</summary>
    const float InAir = 0.65f;

    [Authored] public SpriteRenderer look = null!, beam = null!;
    [Authored] public Color day, night;

    protected override void OnLateUpdate()
    {
        var (window, into) = (Transform.Position, Transform.Forward with { Y = 0 });
        var room = DormRenderSetting.GetInstance();
        look.Object.ActiveSelf = beam.Object.ActiveSelf = room != null && MathF.Abs(window.Y) < HighestWindow;
        if (room == null) return;
        look.Color = room.nightSwitch ? night : day;
        beam.Color = look.Color with { A = look.Color.A * InAir };
        var away = Nearest + Slant * window.Y;
        look.Transform.Position = window with { Y = Height } + into * away;
        look.Transform.Rotation = Leaning(90);
        beam.Transform.Position = Vector3.Lerp(window, look.Transform.Position, 0.5f);
        beam.Transform.Rotation = Leaning(float.RadiansToDegrees(MathF.Atan2(away, window.Y)));

        Quaternion Leaning(float degrees) => Angles.Looking(-into) * Angles.ToRotation(new Vector3(degrees, 0, 0));
    }
}
