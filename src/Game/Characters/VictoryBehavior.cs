namespace Kelto;

/// <summary>Movements of a unit after a victory: it looks at the camera, and sometimes at the unit next to it.</summary>
public sealed class VictoryBehavior : Component
{
    const string LeftArm = "Hips/Waist/Chest/Shoulder_L/UpperArm_L", RightArm = "Hips/Waist/Chest/Shoulder_R/UpperArm_R";

    /// <summary>Happy facial expressions. Two units side by side never show the same one.</summary>
    static readonly FaceExpressionBattle[] happyFaces = [FaceExpressionBattle.Face12, FaceExpressionBattle.Face2, FaceExpressionBattle.Face4];

    static readonly FaceExpressionBattle[] closedEyes = [FaceExpressionBattle.Face4, FaceExpressionBattle.Face5, FaceExpressionBattle.Face15];

    CharacterModel model = null!;
    CharacterModel? partner;
    CharacterModel[] neighbors = [];
    Camera player = null!;
    Gaze? gaze;
    ArmReach? arm;
    bool isLookingAtPartner;
    float lookEnd;

    /// <summary>
    /// After a victory, the units stand in pairs: the first and the second unit, the third and the fourth, and so on. Returns the index of the other unit in
    /// the pair.
    /// </summary>
    /// <returns>Null for a unit without a partner: the one in the middle if their number is odd.</returns>
    public static int? GetPartner(int index, int count)
        => count % 2 == 0 || index < count / 2 ? index ^ 1 : index == count / 2 ? null : ((index - 1) ^ 1) + 1;

    /// <summary>Lets the unit start to look at the camera and at its partner.</summary>
    /// <param name="row">Models of all units, from left to right.</param>
    /// <param name="index">Index of this unit.</param>
    /// <param name="player">The camera that shows the units.</param>
    public void Begin(CharacterModel?[] row, int index, Camera player)
    {
        const float maxArmDistance = 0.9f;
        (model, partner) = (row[index]!, GetPartner(index, row.Length) is { } partnerIndex ? row[partnerIndex] : null);
        neighbors = [.. new[] { row.ElementAtOrDefault(index - 1), row.ElementAtOrDefault(index + 1) }.OfType<CharacterModel>()];
        (this.player, lookEnd) = (player, Clock.Time + Chance.Between(2f, 3f));
        if (model.GetBodyPartsTransform(BodyParts.Head).Parent is { Name: "Head" } head) gaze = new Gaze(model.RootTransform, head);
        if (partner is null || Vector3.Dot(partner.Transform.Position - model.Transform.Position, model.Transform.Right) > 0) return;
        // The left unit of each pair looks at its partner first, the right unit at the camera.
        isLookingAtPartner = true;
        if (model.LeftWeaponGameObject is null && Tools.GetDistanceHorizon(partner.Transform.Position,
            model.Transform.Position) < maxArmDistance) arm = new ArmReach(model.RootTransform.Child(LeftArm)!);
    }

    protected override void OnAnimate()
    {
        if (Clock.Time > lookEnd) (isLookingAtPartner, lookEnd) = (!isLookingAtPartner && partner is not null, Clock.Time + Chance.Between(2f, 3f));
        gaze?.Follow(isLookingAtPartner ? GetLookTarget(partner!) : player.Transform.Position);
        if (arm is not null) PutHandOnShoulder(partner!);
        if (happyFaces.Contains(model.currentExpression) && IsUsedByNeighbor(model.currentExpression)) model.ChangeFace(happyFaces.First(face => !IsUsedByNeighbor(face)));
    }

    /// <summary>
    /// Returns whether a unit beside this one shows the same facial expression. All expressions with closed eyes count as the same, because they look alike
    /// from a distance.
    /// </summary>
    bool IsUsedByNeighbor(FaceExpressionBattle face)
        => Array.Exists(neighbors, other => other.currentExpression == face || (closedEyes.Contains(face) && closedEyes.Contains(other.currentExpression)));

    /// <summary>
    /// Returns the point at which the unit looks instead of its partner's face. It is nearer to the camera, so that the player still sees the unit's own face.
    /// </summary>
    Vector3 GetLookTarget(CharacterModel other)
    {
        const float open = 2.4f, chin = 0.36f;
        var head = other.GetEffectPosition(BodyParts.Head) with { Y = model.GetEffectPosition(BodyParts.Head).Y - chin };
        return head + Tools.GetDirectionHorizon(head, player.Transform.Position) * open;
    }

    /// <summary>Puts the unit's hand on its partner's shoulder. If the partner has raised its weapon there, the hand stays down.</summary>
    void PutHandOnShoulder(CharacterModel other)
    {
        const float above = 0.05f, behind = 0.04f, low = 0.2f;
        var upper = other.RootTransform.Child(RightArm)!;
        var (shoulder, fist, ahead) = (upper.Position, upper.Child("LowerArm_R/Hand_R/pos_Weapon_R")!.Position, other.Transform.Forward);
        arm!.MoveHandTo(shoulder + Vector3.UnitY * above - ahead * behind, ahead - Vector3.UnitY / 2, canReach: fist.Y < shoulder.Y - low);
    }
}
