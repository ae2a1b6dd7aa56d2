namespace Kelto.BattleScene;

/// <summary>
/// What a blow does to a body, whatever it is made of: in the very frame in which it falls she is pressed together and tips over her heels, trembles there
/// as long as time stands still, and swings back farther than she stood. Her movement says how far she reels; this says where to, and no farther than there is room.
/// </summary>
sealed class Recoil(Character unit)
{
    /// <summary>So long one sees what the blow has done to her, and then how fast she swings back and comes to rest.</summary>
    const float Hold = 0.11f, Pace = 12, Calm = 5.5f, Length = 1;

    const float Shove = 0.05f, Tremble = 0.045f, TremblePace = 80, TrembleCalm = 6;

    /// <summary>For three pictures the blow lights her up.</summary>
    const float FlashTime = 0.05f;

    static readonly Color flash = Color.Parse("#FFF6DCB0");

    /// <summary>How much of the room that she takes stands on the ground.</summary>
    const float Footing = 0.5f;

    /// <summary>The farthest that a movement takes anybody back, and how closely the way there is looked at.</summary>
    const float LongestReel = 1.1f, Step = 0.1f, Level = 0.1f;

    static readonly string[] reeling = ["1_BeatenS01", "1_BeatenS03", "1_BeatenS04", "1_BeatenS05", "Exit"];

    readonly CharacterModel model = unit.model!;
    readonly Vector3 size = unit.model!.RootTransform.LocalScale;

    /// <summary>What is soft gives way, what is hard tips over as a whole.</summary>
    readonly (float Squash, float Tilt) give = unit.Asset?.madeOf switch
    {
        "iron" or "stone" => (0.05f, 9),
        "wood" => (0.09f, 9),
        "cloth" => (0.18f, 9),
        _ => (0.15f, 7),
    };

    Vector3 way;
    float force, struckAt = float.NegativeInfinity, struckAtRealTime = float.NegativeInfinity;

    /// <summary>The share of the farthest way back that is free.</summary>
    float room;

    bool isLit;

    /// <param name="from">Where the blow comes from.</param>
    /// <param name="force">1 for a usual one.</param>
    public void Begin(Vector3 from, float force)
    {
        way = Tools.GetDirectionHorizon(from, model.Transform.Position);
        (this.force, room, struckAt, struckAtRealTime) = (force, FindRoom() / LongestReel, Clock.Time, Clock.UnscaledTime);
    }

    /// <summary>Lies over the pose of this frame.</summary>
    public void Show()
    {
        var root = model.RootTransform;
        if (root.LocalPosition is { Z: < 0 } reel && Array.Exists(reeling, model.IsPlayingAnimation))
            root.Position = model.Transform.Position + way * (-reel.Z * room) + Vector3.UnitY * reel.Y;

        var time = MathF.Max(Clock.Time - struckAt - Hold, 0);
        root.LocalScale = size;
        ShowFlash();
        if (time > Length) return;
        var swing = force * MathF.Exp(-Calm * time) * MathF.Cos(Pace * time);
        var shaken = MathF.Exp(-TrembleCalm * (Clock.UnscaledTime - struckAtRealTime)) * MathF.Sin(TremblePace * (Clock.UnscaledTime - struckAtRealTime));
        var (tilt, along) = (give.Tilt * swing, Vector3.Transform(way, Quaternion.Conjugate(root.Rotation)));
        // It is the edge on the far side that stays on the ground.
        root.Position += way * (Shove * swing + Tremble * force * shaken) + Vector3.UnitY * (model.ColliderScale * Footing * MathF.Sin(MathF.Abs(tilt) * MathF.PI / 180));
        root.LocalScale = size * (Vector3.One - new Vector3(along.X * along.X, -0.5f, along.Z * along.Z) * (give.Squash * swing));
        root.Rotation = Angles.About(Vector3.Cross(Vector3.UnitY, way), tilt) * root.Rotation;
    }

    /// <summary>Round a great blow everything has its colour, and she keeps her own.</summary>
    void ShowFlash()
    {
        var wasLit = isLit;
        isLit = !Impact.IsGreat && Clock.UnscaledTime - struckAtRealTime < FlashTime;
        if (isLit != wasLit) model.SetModelGhostColor(isLit ? flash : Color.Clear, Color.Clear);
    }

    /// <summary>How far behind her the ground of the arena is level and nobody stands or is about to land.</summary>
    float FindRoom()
    {
        var (start, others) = (model.Transform.Position, unit.Fight.Characters.StandingList.FindAll(other => other != unit && other.model is not null));
        var free = 0f;
        while (free < LongestReel && IsFree(start + way * (free + Step))) free += Step;
        return free;

        bool IsFree(Vector3 place) => Tools.OnFloor(place).Length() < unit.Fight.Radius && MathF.Abs(unit.Fight.Terrain.GetHeight(place + way * unit.ColliderRadius) - start.Y) < Level
            && !others.Exists(other => IsTaken(place, other, other.model!.Transform.Position) || IsTaken(place, other, other.FallPosition));

        bool IsTaken(Vector3 place, Character other, Vector3 body) => Tools.GetDistanceHorizon(place, body) < unit.ColliderRadius + other.ColliderRadius
            && Tools.GetDistanceHorizon(place, body) < Tools.GetDistanceHorizon(start, body);
    }
}
