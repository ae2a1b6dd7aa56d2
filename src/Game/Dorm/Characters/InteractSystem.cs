using Kelto.DormScene.Items;
using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

/// <summary>Finds positions and furniture for the characters in the room, and handles the player's touches.</summary>
public sealed partial class InteractSystem : IGameSystem
{
    /// <summary>Minimum sideways distance from others at which a character counts as alone, in world units.</summary>
    const float AloneDistance = 1.4f;

    /// <summary>Two characters hide each other from the player if their sideways distance is smaller than this, in world units.</summary>
    const float HidingDistance = 0.66f;

    /// <summary>
    /// Maximum distance from the middle of the room to either side at which a character is visible, in world units. Beyond that, buttons cover the room.
    /// </summary>
    const float MaxVisibleX = 3;

    /// <summary>Minimum height of an object that counts as being on a table, in world units.</summary>
    const float MinTableHeight = 0.3f;

    /// <summary>Distance from the middle of a lying character to its head or feet, in world units.</summary>
    const float LyingHalfLength = 0.8f;

    /// <summary>
    /// Importance of the camera when the game selects a position for a character. A position that is one world unit closer to the camera is as good as one that
    /// is this many world units farther from other characters.
    /// </summary>
    public const float ClosenessWeight = 0.2f;

    /// <summary>
    /// Disadvantage of a walk for each character that it passes. It is as bad as a destination that is this many world units closer to other characters.
    /// </summary>
    const float PassingCost = 1.5f;

    /// <summary>Distance between the camera and the middle of the room, in world units.</summary>
    const float ViewDistance = 14.5f;

    /// <summary>Number of random positions from which the best destination of a walk is selected.</summary>
    const int Candidates = 48;

    /// <summary>All furniture that characters can use.</summary>
    public List<InteractableFurniture> interactableList { get; } = [];

    static PathFindingSystem Paths => Core.GetSystem<PathFindingSystem>()!;

    /// <summary>All visible characters in the room.</summary>
    public static IEnumerable<DormCharacter> Present
        => Core.GetSystem<DormCharacterModelSystem>()?.GetCurrentCharacters().Where(static character => character.Exists() && character.IsRunning) ?? [];

    public Task Initialize()
    {
        Core.GetSystem<PlacementSystem>()!.Changed.Register(RefreshInteractableFurnitures);
        // Create the tiles of the grid in advance. Creating them when the player picks up a character would cause a visible delay.
        MainThread.WhenIdle(floorGrid.CreateTiles);
        return Task.CompletedTask;
    }

    /// <summary>Updates the list of usable furniture and the walkable area. Characters whose furniture has changed look for another activity.</summary>
    public void RefreshInteractableFurnitures()
    {
        var placement = Core.GetSystem<PlacementSystem>()!;
        interactableList.Clear();
        interactableList.AddRange(placement.itemList.Select(static item => item.Get<InteractableFurniture>()).OfType<InteractableFurniture>());
        Paths.RefreshCellState();
        foreach (var character in Present) character.OnRoomChanged();
    }

    /// <summary>Returns all visible characters except this one.</summary>
    public List<DormCharacter> GetOthers(DormCharacter character) => [.. Present.Where(other => other != character)];

    /// <summary>Returns true if there is neither furniture nor another character at a position.</summary>
    public bool IsFreeFor(DormCharacter character, Vector3 position)
        => Paths.IsFree(position) && GetOthers(character).TrueForAll(other => Tools.GetDistanceHorizon(other.Transform.Position, position) > PathFindingSystem.MinDistance);

    /// <summary>Returns true if furniture leaves the character no space for a walk.</summary>
    public bool IsTrapped(DormCharacter character)
        => Paths.GetReachablePositions(character.Transform.Position).TrueForAll(position => Vector3.Distance(position, character.Transform.Position) < character.AIData.MOVE_RADIUS_MIN);

    /// <summary>Returns true if another character would hide this one at a position, or would be hidden by it.</summary>
    /// <param name="includesIdle">False to ignore characters that are not using furniture, because they will soon move on.</param>
    public bool WouldHide(DormCharacter character, Vector3 position, bool includesIdle = true)
        => GetOthers(character).Exists(other => (includesIdle || FindSeat(other).Furniture is not null) && GetSidewaysDistance(other, position) < HidingDistance);

    /// <summary>Returns how many other characters this one would pass on its way to a position, from the player's view.</summary>
    public int CountPassed(DormCharacter character, Vector3 position)
    {
        var (startX, endX) = (GetViewX(character.Transform.Position), GetViewX(position));
        return GetOthers(character).Count(other => GetViewX(other.CurrentAIState.Goal) is var at && at > MathF.Min(startX, endX) && at < MathF.Max(startX, endX));
    }

    /// <summary>Returns the destination of a walk, where the character hides nobody if possible. Returns null if it cannot get anywhere.</summary>
    /// <param name="min">Minimum distance, in world units.</param>
    /// <param name="max">Maximum distance, in world units.</param>
    public Vector3? GetEmptyPosition(DormCharacter character, float min, float max)
    {
        var (start, others) = (character.Transform.Position, GetOthers(character));
        var positions = Paths.GetReachablePositions(start).FindAll(position => Vector3.Distance(position, start) is var distance && distance > min && distance < max
            && GetNearestDistance(position) > PathFindingSystem.MinDistance && IsClearlyVisible(position));
        if (positions.Count == 0) return null;
        var candidates = Enumerable.Range(0, Candidates).Select(_ => positions[Chance.Between(0, positions.Count)]);
        return candidates.MaxBy(position => GetFreeDistance(position) - position.Z * ClosenessWeight - GetDistanceAway(position) - CountPassed(character, position) * PassingCost);

        // Prefer not to walk away from the camera, because the player would only see the character's back.
        float GetDistanceAway(Vector3 position) => MathF.Max((position - start).Normalized().Z, 0);
        float GetFreeDistance(Vector3 position)
            => MathF.Min(others.Select(other => GetSidewaysDistance(other, position)).DefaultIfEmpty(max).Min(), AloneDistance) - (HidesFurniture(position) ? 1 : 0);
        float GetNearestDistance(Vector3 position) => others.Select(other => Vector3.Distance(other.Transform.Position, position)).DefaultIfEmpty(max).Min();
    }

    /// <summary>Returns true if a character at this position would hide a bed, usable furniture or an object on a table.</summary>
    public bool HidesFurniture(Vector3 characterPosition)
    {
        return interactableList.Exists(furniture => IsBehind(furniture.Transform.Position)
            || furniture.InteractPointList.Exists(point => point.IsBed && GetSidewaysDistanceToSeat(point, characterPosition) < HidingDistance))
            || Core.GetSystem<PlacementSystem>()!.itemList.Exists(item => item.GridBelongTo is { IsWall: false } && item.Transform.Position is { Y: > MinTableHeight } position && IsBehind(position));

        bool IsBehind(Vector3 position) => position.Z > characterPosition.Z && MathF.Abs(GetViewX(position) - GetViewX(characterPosition)) < HidingDistance;
    }

    /// <summary>Returns true if a character at this position is clearly visible: neither furniture nor a button covers it.</summary>
    public static bool IsClearlyVisible(Vector3 position) => MathF.Abs(position.X) < MaxVisibleX && position is not { X: > 2.4f, Z: < -0.8f } && !Paths.IsHidden(position);

    /// <summary>Returns the nearest free position. If there is none, it returns <paramref name="position"/> on the floor.</summary>
    public Vector3 GetNearestPosition(DormCharacter character, Vector3 position)
        => Paths.GetReachablePositions(position).Where(candidate => IsFreeFor(character, candidate)).DefaultIfEmpty(position
            with { Y = 0 }).MinBy(candidate => Vector3.DistanceSquared(candidate, position));

    /// <summary>Returns true if no other character uses this furniture or is near it.</summary>
    public bool IsAloneAt(InteractableFurniture furniture, DormCharacter character)
    {
        var others = GetOthers(character).ConvertAll(static other => other.Transform.Position.X);
        return furniture.InteractPointList.TrueForAll(point => (point.User is null || point.User == character)
            && others.TrueForAll(other => MathF.Abs(point.Transform.Position.X - other) > AloneDistance));
    }

    /// <summary>
    /// Returns how far to the right of the screen center the player sees a position; it is negative to the left of the center. The unit is a world unit at the
    /// middle of the room. Because of the perspective, distant positions are closer to the center.
    /// </summary>
    public static float GetViewX(Vector3 position) => position.X * ViewDistance / (ViewDistance + position.Z);

    /// <summary>
    /// Returns the sideways distance between a position and a character, as the player sees it. A walking character is measured at the end of its walk. A lying
    /// character is measured from its head or feet; between them, the distance is negative.
    /// </summary>
    float GetSidewaysDistance(DormCharacter character, Vector3 position)
    {
        if (FindSeat(character) is not ({ } furniture, var index)) return MathF.Abs(GetViewX(character.CurrentAIState.Goal) - GetViewX(position));
        return GetSidewaysDistanceToSeat(furniture.InteractPointList[index], position);
    }

    static float GetSidewaysDistanceToSeat(InteractPoint seat, Vector3 position)
        => MathF.Abs(GetViewX(seat.Transform.Position) - GetViewX(position)) - (seat.IsBed ? MathF.Abs(seat.Transform.Forward.X) * LyingHalfLength : 0);

    /// <summary>Returns the furniture that a character uses, and the index of its seat; null and -1 if it uses none.</summary>
    public (InteractableFurniture? Furniture, int Point) FindSeat(DormCharacter character)
    {
        var furniture = interactableList.Find(item => item.InteractPointList.Exists(point => point.User == character));
        return (furniture, furniture?.InteractPointList.FindIndex(point => point.User == character) ?? -1);
    }

    /// <summary>Returns true if a character can be dropped on a seat: the seat is free, and the character can get up from it.</summary>
    public bool CanSit(DormCharacter character, InteractableFurniture? furniture, int point)
        => furniture.Exists() && interactableList.Contains(furniture) && furniture.InteractPointList.ElementAtOrDefault(point) is { CanLeave: true } seat
            && (seat.User is null || seat.User == character);
}
