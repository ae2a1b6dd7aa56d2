using Kelto.DormScene.Items;
using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

/// <summary>Finds positions and furniture for the characters in the room, and handles the player's touches.</summary>
public sealed partial class InteractSystem : IGameSystem
{
    /// <summary>Minimum sideways distance from others at which a character counts as alone, in world units.</summary>
    const float Lonely = 1.4f;

    /// <summary>Two characters hide each other if their sideways distance is smaller than this, in world units.</summary>
    const float InLine = 0.66f;

    /// <summary>Maximum distance from the middle of the room to either side. Beyond that, buttons cover the room.</summary>
    const float Middle = 3;

    /// <summary>Minimum height at which an object counts as being on a table, in world units.</summary>
    const float LowestTable = 0.3f;

    /// <summary>Distance from the middle of a lying character to its head or feet, in world units.</summary>
    const float Lying = 0.8f;

    /// <summary>Value of a position one world unit closer to the camera, compared with one world unit more sideways distance from others.</summary>
    public const float Nearer = 0.2f;

    /// <summary>Value lost for each character that the path passes, in the same unit as <see cref="Nearer"/>.</summary>
    const float Passing = 1.5f;

    /// <summary>Distance between the camera and the middle of the room, in world units.</summary>
    const float ViewDistance = 14.5f;

    /// <summary>Number of random positions from which the best destination of a walk is selected.</summary>
    const int Draws = 48;

    /// <summary>All furniture that characters can use.</summary>
    public List<InteractableFurniture> interactableList { get; } = [];

    static PathFindingSystem Ways => Core.GetSystem<PathFindingSystem>()!;

    /// <summary>All visible characters in the room.</summary>
    public static IEnumerable<DormCharacter> Present
        => Core.GetSystem<DormCharacterModelSystem>()?.GetCurrentCharacters().Where(static one => one != null && one.IsRunning) ?? [];

    public Task Initialize()
    {
        Core.GetSystem<PlacementSystem>()!.Changed.Register(RefreshInteractableFurnitures);
        // Creating the tiles when the player picks up a character would cause a visible delay.
        MainThread.WhenIdle(floorGrid.CreateTiles);
        return Task.CompletedTask;
    }

    /// <summary>Updates the list of usable furniture and the walkable area. Characters whose furniture has changed look for another activity.</summary>
    public void RefreshInteractableFurnitures()
    {
        var placement = Core.GetSystem<PlacementSystem>()!;
        interactableList.Clear();
        interactableList.AddRange(placement.itemList.Select(static item => item.Get<InteractableFurniture>()).OfType<InteractableFurniture>());
        Ways.RefreshCellState();
        foreach (var character in Present) character.FollowRoom();
    }

    /// <summary>Returns all visible characters except this one.</summary>
    public List<DormCharacter> GetOthers(DormCharacter character) => [.. Present.Where(other => other != character)];

    /// <summary>Returns true if there is neither furniture nor another character at a position.</summary>
    public bool IsFreeFor(DormCharacter character, Vector3 place)
        => Ways.IsFree(place) && GetOthers(character).TrueForAll(other => Tools.GetDistanceHorizon(other.Transform.Position, place) > PathFindingSystem.Apart);

    /// <summary>Returns true if furniture leaves the character no space for a walk.</summary>
    public bool IsWalledIn(DormCharacter character)
        => Ways.GetPlaces(character.Transform.Position).TrueForAll(place => Vector3.Distance(place, character.Transform.Position) < character.AIData.MOVE_RADIUS_MIN);

    /// <summary>Returns true if another character would hide this one at a position, or would be hidden by it.</summary>
    /// <param name="mindsIdle">False to ignore characters that are not using furniture, because they will soon move on.</param>
    public bool IsInLine(DormCharacter character, Vector3 place, bool mindsIdle = true)
        => GetOthers(character).Exists(other => (mindsIdle || FindSeatOf(other).Furniture is not null) && Aside(other, place) < InLine);

    /// <summary>Returns how many characters this one would pass on its way, in front of them or behind them from the player's view.</summary>
    public int CountPassed(DormCharacter character, Vector3 place)
    {
        var (from, to) = (Across(character.Transform.Position), Across(place));
        return GetOthers(character).Count(other => Across(other.CurrentAIState.Goal) is var at && at > MathF.Min(from, to) && at < MathF.Max(from, to));
    }

    /// <summary>Returns the destination of a walk, where the character hides nobody if possible. Returns null if it cannot get anywhere.</summary>
    /// <param name="min">Minimum distance, in world units.</param>
    /// <param name="max">Maximum distance, in world units.</param>
    public Vector3? GetEmptyPosition(DormCharacter character, float min, float max)
    {
        var (from, others) = (character.Transform.Position, GetOthers(character));
        var places = Ways.GetPlaces(from).FindAll(place => Vector3.Distance(place, from) is var distance && distance > min && distance < max
            && Room(place) > PathFindingSystem.Apart && IsSeen(place));
        if (places.Count == 0) return null;
        var drawn = Enumerable.Range(0, Draws).Select(_ => places[Chance.Between(0, places.Count)]);
        return drawn.MaxBy(place => Free(place) - place.Z * Nearer - Away(place) - CountPassed(character, place) * Passing);

        // Prefer not to walk away from the camera, because the player would only see the character's back.
        float Away(Vector3 place) => MathF.Max((place - from).Normalized().Z, 0);
        float Free(Vector3 place)
            => MathF.Min(others.Select(other => Aside(other, place)).DefaultIfEmpty(max).Min(), Lonely) - (IsInTheWay(place) ? 1 : 0);
        float Room(Vector3 place) => others.Select(other => Vector3.Distance(other.Transform.Position, place)).DefaultIfEmpty(max).Min();
    }

    /// <summary>Returns true if a character at this position would hide a bed, usable furniture or an object on a table.</summary>
    public bool IsInTheWay(Vector3 place)
    {
        return interactableList.Exists(piece => IsBehind(piece.Transform.Position) || piece.InteractPointList.Exists(point => point.IsBed && AsideOf(point, place) < InLine))
            || Core.GetSystem<PlacementSystem>()!.itemList.Exists(item => item.GridBelongTo is { IsWall: false } && item.Transform.Position is { Y: > LowestTable } thing && IsBehind(thing));

        bool IsBehind(Vector3 thing) => thing.Z > place.Z && MathF.Abs(Across(thing) - Across(place)) < InLine;
    }

    /// <summary>Returns true if a character at this position is clearly visible: neither furniture nor a button covers it.</summary>
    public static bool IsSeen(Vector3 place) => MathF.Abs(place.X) < Middle && place is not { X: > 2.4f, Z: < -0.8f } && !Ways.IsHidden(place);

    /// <summary>Returns the nearest free position. If there is none, it returns <paramref name="wanted"/> on the floor.</summary>
    public Vector3 GetNearestPosition(DormCharacter character, Vector3 wanted)
        => Ways.GetPlaces(wanted).Where(place => IsFreeFor(character, place)).DefaultIfEmpty(wanted with { Y = 0 }).MinBy(place => Vector3.DistanceSquared(place, wanted));

    /// <summary>Returns true if no other character uses this furniture or is near it.</summary>
    public bool IsLonely(InteractableFurniture piece, DormCharacter character)
    {
        var others = GetOthers(character).ConvertAll(static other => other.Transform.Position.X);
        return piece.InteractPointList.TrueForAll(point => (point.User is null || point.User == character)
            && others.TrueForAll(other => MathF.Abs(point.Transform.Position.X - other) > Lonely));
    }

    /// <summary>
    /// Returns the horizontal position at which the player sees a point, in world units at the middle of the room. Distant points are closer to the center.
    /// </summary>
    public static float Across(Vector3 place) => place.X * ViewDistance / (ViewDistance + place.Z);

    /// <summary>
    /// Returns the sideways distance between a position and a character, or the destination of the character. It is negative in front of or behind a lying
    /// character.
    /// </summary>
    float Aside(DormCharacter character, Vector3 place)
    {
        if (FindSeatOf(character) is not ({ } piece, var index)) return MathF.Abs(Across(character.CurrentAIState.Goal) - Across(place));
        return AsideOf(piece.InteractPointList[index], place);
    }

    static float AsideOf(InteractPoint seat, Vector3 place)
        => MathF.Abs(Across(seat.Transform.Position) - Across(place)) - (seat.IsBed ? MathF.Abs(seat.Transform.Forward.X) * Lying : 0);

    /// <summary>Returns the furniture that a character uses, and the index of its seat; null and -1 if it uses none.</summary>
    public (InteractableFurniture? Furniture, int Point) FindSeatOf(DormCharacter character)
    {
        var furniture = interactableList.Find(piece => piece.InteractPointList.Exists(point => point.User == character));
        return (furniture, furniture?.InteractPointList.FindIndex(point => point.User == character) ?? -1);
    }

    /// <summary>Returns true if a character can be dropped on a seat: the seat is free, and the character can get up from it.</summary>
    public bool CanSit(DormCharacter character, InteractableFurniture? furniture, int point)
        => furniture != null && interactableList.Contains(furniture) && furniture.InteractPointList.ElementAtOrDefault(point) is { HasWayOff: true } place
            && (place.User is null || place.User == character);
}
