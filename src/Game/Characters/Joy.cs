namespace Kelto;

/// <summary>Behavior of a unit after a victory: it looks at the camera, and sometimes at the unit next to it.</summary>
public sealed class Joy : Component
{
    const string LeftArm = "Hips/Waist/Chest/Shoulder_L/UpperArm_L", RightArm = "Hips/Waist/Chest/Shoulder_R/UpperArm_R";

    /// <summary>Happy expressions. Two neighbors never have the same one.</summary>
    static readonly FaceExpressionBattle[] laughs = [FaceExpressionBattle.Face12, FaceExpressionBattle.Face2, FaceExpressionBattle.Face4];

    static readonly FaceExpressionBattle[] shut = [FaceExpressionBattle.Face4, FaceExpressionBattle.Face5, FaceExpressionBattle.Face15];

    CharacterModel model = null!;
    CharacterModel? friend;
    CharacterModel[] neighbours = [];
    Camera player = null!;
    Gaze? gaze;
    Arm? arm;
    bool isLookingAtFriend;
    float looksUntil;

    /// <summary>Returns the index of a unit's partner. Partners are the first and second unit, the third and fourth, and so on.</summary>
    /// <returns>Null for the unit in the middle of an odd number.</returns>
    public static int? FriendOf(int place, int count)
        => count % 2 == 0 || place < count / 2 ? place ^ 1 : place == count / 2 ? null : ((place - 1) ^ 1) + 1;

    /// <summary>Starts the behavior.</summary>
    /// <param name="row">Models of all units, from left to right.</param>
    /// <param name="place">Index of this unit.</param>
    public void Share(CharacterModel?[] row, int place, Camera player)
    {
        const float reach = 0.9f;
        (model, friend) = (row[place]!, FriendOf(place, row.Length) is { } beside ? row[beside] : null);
        neighbours = [.. new[] { row.ElementAtOrDefault(place - 1), row.ElementAtOrDefault(place + 1) }.OfType<CharacterModel>()];
        (this.player, looksUntil) = (player, Clock.Time + Chance.Between(2f, 3f));
        if (model.GetBodyPartsTransform(BodyParts.Head).Parent is { Name: "Head" } head) gaze = new Gaze(model.RootTransform, head);
        if (friend is null || Vector3.Dot(friend.Transform.Position - model.Transform.Position, model.Transform.Right) > 0) return;
        // The left unit of each pair looks at its partner first.
        isLookingAtFriend = true;
        if (model.LeftWeaponGameObject is null && Tools.GetDistanceHorizon(friend.Transform.Position, model.Transform.Position) < reach) arm = new Arm(model.RootTransform.Child(LeftArm)!);
    }

    protected override void OnAnimate()
    {
        if (Clock.Time > looksUntil) (isLookingAtFriend, looksUntil) = (!isLookingAtFriend && friend is not null, Clock.Time + Chance.Between(2f, 3f));
        gaze?.Follow(isLookingAtFriend ? FindOpenSight(friend!) : player.Transform.Position);
        if (arm is not null) Meet(friend!);
        if (laughs.Contains(model.currentExpression) && IsWornBeside(model.currentExpression)) model.ChangeFace(laughs.First(face => !IsWornBeside(face)));
    }

    /// <summary>
    /// Returns true if a neighbor has this expression. All expressions with closed eyes count as the same, because they look alike from a distance.
    /// </summary>
    bool IsWornBeside(FaceExpressionBattle face)
        => Array.Exists(neighbours, other => other.currentExpression == face || (shut.Contains(face) && shut.Contains(other.currentExpression)));

    /// <summary>Returns a point near the partner for which the player can still see the unit's face.</summary>
    Vector3 FindOpenSight(CharacterModel friend)
    {
        const float open = 2.4f, chin = 0.36f;
        var head = friend.GetEffectPosition(BodyParts.Head) with { Y = model.GetEffectPosition(BodyParts.Head).Y - chin };
        return head + Tools.GetDirectionHorizon(head, player.Transform.Position) * open;
    }

    /// <summary>Puts the hand on the partner's shoulder, unless the partner has raised a weapon there.</summary>
    void Meet(CharacterModel friend)
    {
        const float above = 0.05f, behind = 0.04f, low = 0.2f;
        var upper = friend.RootTransform.Child(RightArm)!;
        var (shoulder, fist, ahead) = (upper.Position, upper.Child("LowerArm_R/Hand_R/pos_Weapon_R")!.Position, friend.Transform.Forward);
        arm!.Reach(shoulder + Vector3.UnitY * above - ahead * behind, ahead - Vector3.UnitY / 2, isFree: fist.Y < shoulder.Y - low);
    }
}
