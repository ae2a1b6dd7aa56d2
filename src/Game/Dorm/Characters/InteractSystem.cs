using Kelto.DormScene.Items;
using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

/// <summary>Stands between the player's finger, those who live in the room, and its furniture.</summary>
public sealed partial class InteractSystem : IGameSystem
{
    /// <summary>So far to the side of others one is by herself.</summary>
    const float Lonely = 1.4f;

    /// <summary>Two who are no farther apart to the side hide each other.</summary>
    const float InLine = 0.66f;

    /// <summary>Farther to the side, buttons lie over the room.</summary>
    const float Middle = 3;

    /// <summary>What stands higher lies on a table.</summary>
    const float LowestTable = 0.3f;

    /// <summary>So far to both sides somebody reaches who lies across the room.</summary>
    const float Lying = 0.8f;

    /// <summary>What a step toward the player is worth to whoever looks for a place, in steps to the side of others: there she is seen best.</summary>
    public const float Nearer = 0.2f;

    /// <summary>What it costs to pass somebody on the way there, in the same steps.</summary>
    const float Passing = 1.5f;

    /// <summary>So far away the player sees the middle of the room.</summary>
    const float ViewDistance = 14.5f;

    /// <summary>Of so many places drawn, she walks to the one that is farthest to the side of others.</summary>
    const int Draws = 48;

    /// <summary>All that can be used by somebody.</summary>
    public List<InteractableFurniture> interactableList { get; } = [];

    static PathFindingSystem Ways => Core.GetSystem<PathFindingSystem>()!;

    /// <summary>All who are seen in the room.</summary>
    public static IEnumerable<DormCharacter> Present
        => Core.GetSystem<DormCharacterModelSystem>()?.GetCurrentCharacters().Where(static one => one != null && one.IsRunning) ?? [];

    public Task Initialize()
    {
        Core.GetSystem<PlacementSystem>()!.Changed.Register(RefreshInteractableFurnitures);
        // Takes too long for the moment in which somebody is lifted.
        MainThread.WhenIdle(floorGrid.CreateTiles);
        return Task.CompletedTask;
    }

    /// <summary>Takes note of what stands in the room now. Whoever was on the way, or used what is gone, finds something else.</summary>
    public void RefreshInteractableFurnitures()
    {
        var placement = Core.GetSystem<PlacementSystem>()!;
        interactableList.Clear();
        interactableList.AddRange(placement.itemList.Select(static item => item.Get<InteractableFurniture>()).OfType<InteractableFurniture>());
        Ways.RefreshCellState();
        foreach (var character in Present) character.FollowRoom();
    }

    /// <summary>All who are there beside somebody.</summary>
    public List<DormCharacter> GetOthers(DormCharacter character) => [.. Present.Where(other => other != character)];

    /// <summary>Whether she can stand there: no furniture does, and nobody else.</summary>
    public bool IsFreeFor(DormCharacter character, Vector3 place)
        => Ways.IsFree(place) && GetOthers(character).TrueForAll(other => Tools.GetDistanceHorizon(other.Transform.Position, place) > PathFindingSystem.Apart);

    /// <summary>Whether furniture leaves her no room for a stroll.</summary>
    public bool IsWalledIn(DormCharacter character)
        => Ways.GetPlaces(character.Transform.Position).TrueForAll(place => Vector3.Distance(place, character.Transform.Position) < character.AIData.MOVE_RADIUS_MIN);

    /// <summary>Whether somebody would be right before or behind her at a place, so that the player sees only one of them.</summary>
    /// <param name="mindsIdle">Also whoever only stands about, and will go on soon.</param>
    public bool IsInLine(DormCharacter character, Vector3 place, bool mindsIdle = true)
        => GetOthers(character).Exists(other => (mindsIdle || FindSeatOf(other).Furniture is not null) && Aside(other, place) < InLine);

    /// <summary>How many she would pass on her way to a place, before or behind them as the player sees it.</summary>
    public int CountPassed(DormCharacter character, Vector3 place)
    {
        var (from, to) = (Across(character.Transform.Position), Across(place));
        return GetOthers(character).Count(other => Across(other.CurrentAIState.Goal) is var at && at > MathF.Min(from, to) && at < MathF.Max(from, to));
    }

    /// <summary>A place to walk to, rather one where nobody stands before or behind her as the player sees it; null where she cannot get anywhere.</summary>
    public Vector3? GetEmptyPosition(DormCharacter character, float min, float max)
    {
        var (from, others) = (character.Transform.Position, GetOthers(character));
        var places = Ways.GetPlaces(from).FindAll(place => Vector3.Distance(place, from) is var distance && distance > min && distance < max
            && Room(place) > PathFindingSystem.Apart && IsSeen(place));
        if (places.Count == 0) return null;
        var drawn = Enumerable.Range(0, Draws).Select(_ => places[Chance.Between(0, places.Count)]);
        return drawn.MaxBy(place => Free(place) - place.Z * Nearer - Away(place) - CountPassed(character, place) * Passing);

        // On the way to the back of the room the player would see nothing but her back.
        float Away(Vector3 place) => MathF.Max((place - from).Normalized().Z, 0);
        float Free(Vector3 place)
            => MathF.Min(others.Select(other => Aside(other, place)).DefaultIfEmpty(max).Min(), Lonely) - (IsInTheWay(place) ? 1 : 0);
        float Room(Vector3 place) => others.Select(other => Vector3.Distance(other.Transform.Position, place)).DefaultIfEmpty(max).Min();
    }

    /// <summary>Whoever stays there would hide who sleeps behind her, or lies down later, or would stand idle before a stove or a laid table.</summary>
    public bool IsInTheWay(Vector3 place)
    {
        return interactableList.Exists(piece => IsBehind(piece.Transform.Position) || piece.InteractPointList.Exists(point => point.IsBed && AsideOf(point, place) < InLine))
            || Core.GetSystem<PlacementSystem>()!.itemList.Exists(item => item.GridBelongTo is { IsWall: false } && item.Transform.Position is { Y: > LowestTable } thing && IsBehind(thing));

        bool IsBehind(Vector3 thing) => thing.Z > place.Z && MathF.Abs(Across(thing) - Across(place)) < InLine;
    }

    /// <summary>Whether the player sees well who stands there: no furniture is before her and no button, and behind her is the room, and not the meadow.</summary>
    public static bool IsSeen(Vector3 place) => MathF.Abs(place.X) < Middle && place is not { X: > 2.4f, Z: < -0.8f } && !Ways.IsHidden(place);

    /// <summary>The nearest place where she can stand; where she is if there is none at all.</summary>
    public Vector3 GetNearestPosition(DormCharacter character, Vector3 wanted)
        => Ways.GetPlaces(wanted).Where(place => IsFreeFor(character, place)).DefaultIfEmpty(wanted with { Y = 0 }).MinBy(place => Vector3.DistanceSquared(place, wanted));

    /// <summary>Whether nobody but her is at a piece, beside it, before it, or on the way there.</summary>
    public bool IsLonely(InteractableFurniture piece, DormCharacter character)
    {
        var others = GetOthers(character).ConvertAll(static other => other.Transform.Position.X);
        return piece.InteractPointList.TrueForAll(point => (point.User is null || point.User == character)
            && others.TrueForAll(other => MathF.Abs(point.Transform.Position.X - other) > Lonely));
    }

    /// <summary>Where the player sees a place, from left to right: the farther back, the nearer to the middle.</summary>
    public static float Across(Vector3 place) => place.X * ViewDistance / (ViewDistance + place.Z);

    /// <summary>How far a place is to the side of where somebody is, or of where she is going; below 0 before or behind whoever lies.</summary>
    float Aside(DormCharacter character, Vector3 place)
    {
        if (FindSeatOf(character) is not ({ } piece, var index)) return MathF.Abs(Across(character.CurrentAIState.Goal) - Across(place));
        return AsideOf(piece.InteractPointList[index], place);
    }

    static float AsideOf(InteractPoint seat, Vector3 place)
        => MathF.Abs(Across(seat.Transform.Position) - Across(place)) - (seat.IsBed ? MathF.Abs(seat.Transform.Forward.X) * Lying : 0);

    /// <summary>The piece that she uses and her place on it; null and -1 where she uses none.</summary>
    public (InteractableFurniture? Furniture, int Point) FindSeatOf(DormCharacter character)
    {
        var furniture = interactableList.Find(piece => piece.InteractPointList.Exists(point => point.User == character));
        return (furniture, furniture?.InteractPointList.FindIndex(point => point.User == character) ?? -1);
    }

    /// <summary>Whether she could be put down there: it is free, and there is a way off again, if only past others.</summary>
    public bool CanSit(DormCharacter character, InteractableFurniture? furniture, int point)
        => furniture != null && interactableList.Contains(furniture) && furniture.InteractPointList.ElementAtOrDefault(point) is { HasWayOff: true } place
            && (place.User is null || place.User == character);
}
