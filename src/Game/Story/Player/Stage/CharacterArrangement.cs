namespace Kelto;

/// <summary>
/// Arranges the characters in a story scene. The speaker and the character spoken to are in front and look at each other; the others are behind them.
/// </summary>
sealed class CharacterArrangement(StoryView viewer, Color light, Color shade)
{
    /// <summary>
    /// Rendering order of the character farthest from the viewer. Characters with a higher order are in front. Mist is rendered between this character and the
    /// speaker.
    /// </summary>
    const int FarthestOrder = 2;

    /// <summary>Rendering order of the speaker, who is in front of all others.</summary>
    const int NearestOrder = 7;

    /// <summary>Size of the speaker, as a factor of the normal size.</summary>
    const float NearSize = 1.12f;

    /// <summary>Size of the character to whom the speaker speaks, as a factor of the normal size.</summary>
    const float FrontSize = 0.98f;

    /// <summary>Size of all other companions, as a factor of the normal size.</summary>
    const float BackSize = 0.84f;

    /// <summary>Size of an enemy that is displayed between two other characters, as a factor of the normal size.</summary>
    const float MiddleEnemySize = 1.25f;

    /// <summary>Distance between the leftmost and the rightmost character if nobody is between them, in canvas units.</summary>
    const float PairDistance = 740;

    /// <summary>Additional distance between the leftmost and the rightmost character for each companion between them, in canvas units.</summary>
    const float WidthPerCompanion = 170;

    /// <summary>Additional distance between the leftmost and the rightmost character for each enemy between them, in canvas units.</summary>
    const float WidthPerEnemy = 470;

    /// <summary>Position of a character who is alone in the scene, as a fraction of the distance from the center to the character's slot.</summary>
    const float SingleOffset = 0.5f;

    /// <summary>
    /// Relative width of a wide gap between two characters; compare <see cref="NarrowGap"/>. Gaps are wide beside the speaker, beside enemies, and between the
    /// two sides of the scene.
    /// </summary>
    const float WideGap = 1.8f;

    /// <summary>Relative width of a narrow gap between two characters; compare <see cref="WideGap"/>. The characters can overlap there.</summary>
    const float NarrowGap = 0.75f;

    /// <summary>Maximum distance from the center of the screen at which a character is completely visible, in canvas units.</summary>
    const float MaxVisibleX = 700;

    /// <summary>Half the width of a character, in canvas units.</summary>
    const float HalfWidth = 150;

    /// <summary>Additional half width of an enemy, which is wider than other characters, in canvas units.</summary>
    const float ExtraEnemyWidth = 190;

    /// <summary>Largest distance from the screen center that <see cref="FindFreePosition"/> uses, in canvas units.</summary>
    const float MaxPictureX = 560;

    /// <summary>Additional zoom for each further line of the same speaker; 0.04 enlarges the characters by 4 percent.</summary>
    const float ZoomPerLine = 0.04f;

    /// <summary>Maximum additional zoom for several lines of the same speaker; 0.12 enlarges the characters by 12 percent.</summary>
    const float MaxSpeechZoom = 0.12f;

    /// <summary>Additional zoom for a worried speaker; 0.14 enlarges the characters by 14 percent.</summary>
    const float WorriedZoom = 0.14f;

    /// <summary>Additional zoom for a loud, emotional line; 0.16 enlarges the characters by 16 percent.</summary>
    const float EmotionalZoom = 0.16f;

    /// <summary>Factor for the additional zoom if the speaker is alone in the scene.</summary>
    const float SingleZoomFactor = 2;

    /// <summary>Distance from the center of the view to a character who is alone in the scene and silent, in canvas units.</summary>
    const float SilentOffset = 420;

    /// <summary>The character who is displayed in front of the others, usually the last speaker; null if there is none.</summary>
    ActorPositionProperty? front;

    /// <summary>The character who was displayed in front of the others before the current one; null if there was none.</summary>
    ActorPositionProperty? previousFront;

    /// <summary>True if the character in the middle slot belongs to the left side of the scene.</summary>
    bool isMiddleLeft;

    /// <summary>Current additional zoom because the same character continues to speak, from 0 to <see cref="MaxSpeechZoom"/>.</summary>
    float speechZoom;

    /// <summary>True if the character in front has a serious mood. The other characters then do not smile.</summary>
    public bool IsSerious => front.OrNull()?.IsSerious == true;

    public void Reset() => (front, previousFront) = (null, null);

    /// <summary>Arranges all characters for a new line and turns the view to the speaker.</summary>
    /// <param name="isLoud">True if the line contains an exclamation mark.</param>
    public void Arrange(List<ActorPositionProperty> characters, ActorPositionProperty? speaker, bool isLoud)
    {
        UpdateFront(characters, speaker);
        if (characters.Count == 0) return;
        List<ActorPositionProperty> row = [.. characters.OrderBy(static character => character.SlotX)];
        var (first, second) = FindFrontPair(row);
        // A new character in the middle slot joins the side opposite the speaker.
        if (row[row.Count / 2] is { SlotX: 0, IsNew: true }) isMiddleLeft = speaker?.SlotX > 0;
        var positions = GetPositions(row);
        var fromBehind = row.OrderBy(static character => character.IsAnimated).ThenBy(character => character == first ? 2 : character == second ? 1 : 0);
        foreach (var (depth, character) in fromBehind.Index())
        {
            var x = positions[character];
            var otherX = first == second ? 0 : positions[character == first ? second : first];
            character.LooksRight = x < otherX;
            character.FacesRight = IsInFront(character) ? x < otherX : x < 0;
            character.Stand(x, SizeOf(character));
            character.SetColor(character == speaker || speaker is null && IsInFront(character) ? light : IsInFront(character) ? shade : shade * shade);
            character.SetOrder(character == front && character.IsAnimated ? NearestOrder : FarthestOrder + depth);
        }
        if (speaker is not null) FocusOnSpeaker(speaker, positions, isLoud && speaker.HasStrongMood);
        else if (row.Count == 1) viewer.MoveTo(positions[first] - SilentOffset, StoryView.OverviewScale);
        else viewer.MoveTo(positions[first] / 2, (1 + StoryView.OverviewScale) / 2);

        bool IsInFront(ActorPositionProperty character) => character == first || character == second;

        float SizeOf(ActorPositionProperty character)
        {
            if (!character.IsAnimated) return character == row[0] || character == row[^1] ? 1 : MiddleEnemySize;
            return character == front ? NearSize : IsInFront(character) ? FrontSize : BackSize;
        }
    }

    /// <summary>Returns a horizontal screen position at which a picture hides no character: the middle of the widest gap.</summary>
    public float FindFreePosition(IEnumerable<ActorPositionProperty> characters)
    {
        var (gapStart, widest, freeX) = (-MaxPictureX, 0f, 0f);
        foreach (var (x, half) in characters.Select(character => (viewer.ToScreenX(character.TargetX), character.IsAnimated ? HalfWidth : HalfWidth
            + ExtraEnemyWidth)).Order().Append((MaxPictureX, 0)))
        {
            var middle = (x - half + gapStart) / 2;
            var width = x - half - gapStart - MathF.Abs(middle) / 8; // Prefer gaps near the center.
            if (width > widest) (widest, freeX) = (width, middle);
            gapStart = MathF.Max(gapStart, x + half);
        }
        return freeX;
    }

    /// <summary>Updates which character is in front: the speaker, or a single character who has just entered.</summary>
    void UpdateFront(List<ActorPositionProperty> characters, ActorPositionProperty? speaker)
    {
        // Another character has taken the slot of the earlier speaker, who is therefore no longer in front.
        if (front?.IsNew == true) front = null;
        if (previousFront?.IsNew == true) previousFront = null;
        speechZoom = speaker is not null && speaker == front ? MathF.Min(speechZoom + ZoomPerLine, MaxSpeechZoom) : 0;
        var next = speaker ?? (characters.Count(static character => character.IsNew) == 1 ? characters.Find(static character => character.IsNew) : null);
        if (next != front && (next is not null || !characters.Contains(front!))) (previousFront, front) = (front, next);
    }

    /// <summary>
    /// Returns the two characters in front: the last speaker and the character spoken to.
    /// If nobody has spoken yet, the first is an enemy if there is one. If nobody was in front before, the second is the character farthest from the first.
    /// </summary>
    (ActorPositionProperty First, ActorPositionProperty Second) FindFrontPair(List<ActorPositionProperty> row)
    {
        var first = front ?? row.Find(static character => !character.IsAnimated) ?? row[0];
        if (previousFront is not null && previousFront != first && row.Contains(previousFront)) return (first, previousFront);
        return (first, row.MaxBy(character => MathF.Abs(character.SlotX - first.SlotX))!);
    }

    /// <summary>Returns the horizontal position of each character, measured from the center of the scene.</summary>
    Dictionary<ActorPositionProperty, float> GetPositions(List<ActorPositionProperty> row)
    {
        if (row is [var alone]) return new() { [alone] = alone.SlotX * SingleOffset };
        var width = PairDistance + row[1..^1].Sum(static character => character.IsAnimated ? WidthPerCompanion : WidthPerEnemy);
        var gaps = row.Zip(row.Skip(1), (left, right) => IsApart(left) || IsApart(right) || IsLeft(left) != IsLeft(right) ? WideGap : NarrowGap).ToArray();
        return row.Index().ToDictionary(static entry => entry.Item, entry => (gaps.Take(entry.Index).Sum() / gaps.Sum() - 0.5f) * width);

        bool IsApart(ActorPositionProperty character) => character == front || !character.IsAnimated;
        bool IsLeft(ActorPositionProperty character) => character.SlotX < 0 || character.SlotX == 0 && isMiddleLeft;
    }

    /// <summary>Turns the view to the speaker and zooms in. The zoom is stronger for long speeches and emotional lines.</summary>
    void FocusOnSpeaker(ActorPositionProperty speaker, Dictionary<ActorPositionProperty, float> positions, bool isStrong)
    {
        var isAlone = positions.Count == 1;
        var scale = 1 + (isStrong ? EmotionalZoom : speaker.IsWorried ? WorriedZoom : speechZoom) * (isAlone ? SingleZoomFactor : 1);
        // Limit the movement of the view, so that the characters on the other side stay completely visible.
        var maxX = MathF.Max(MaxVisibleX - positions.Max(static entry => MathF.Abs(entry.Value) + (entry.Key.IsAnimated ? 0 : ExtraEnemyWidth)) * scale, 0) / StoryView.FollowFraction;
        viewer.MoveTo(isAlone ? positions[speaker] : Math.Clamp(positions[speaker], -maxX, maxX), scale, isQuick: isStrong);
    }
}
