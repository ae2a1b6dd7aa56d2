using System.Reflection;

namespace RTE.CharacterEditor;

/// <summary>Labels, units and limits of the values that an author can edit for the route, which is the way of a character to its target.</summary>
static class RouteFields
{
    /// <summary>
    /// Minimum and maximum for each kind of value, in the unit that the row shows. Speeds are in metres per second. The limits prevent very slow attacks, for
    /// which a battle would have to wait.
    /// </summary>
    static readonly (float, float) speeds = (1, 60), lengths = (0, 3), metres = (0, 20), seconds = (0, 3), percents = (0, 100), degrees = (0, 360), factors = (0, 10);

    static readonly Dictionary<string, (string Label, string Unit, (float, float) Limits)> known = new()
    {
        ["weaponLength"] = ("武器長", "公尺", lengths),
        ["closeRangeOccurDis"] = ("直衝距離", "公尺", metres),
        ["pedalWallOccurDis"] = ("蹬牆距離", "公尺", metres),
        ["generalMoveHeight"] = ("移動高度", "公尺", metres),
        ["generalAttackHeight"] = ("出手高度", "公尺", metres),
        ["backwardMoveHeight"] = ("返回高度", "公尺", metres),
        ["generalMoveSpeed"] = ("移動速度", "", speeds),
        ["generalMoveBeforeAttackSpeed"] = ("出手速度", "", speeds),
        ["closeRangeSpeed"] = ("直衝速度", "", speeds),
        ["comboSpeed"] = ("連擊速度", "", speeds),
        ["pedalWallFirstHeight"] = ("上牆跳高", "公尺", metres),
        ["pedalWallSecondHeight"] = ("蹬牆跳高", "公尺", metres),
        ["pedalWallThirdHeight"] = ("落下高度", "公尺", metres),
        ["pedalWallSecondSlope"] = ("蹬牆斜度", "度", degrees),
        ["pedalWallTwoStageInitHeight"] = ("高牆踏點", "公尺", metres),
        ["pedalWallTwoStageLiftUp"] = ("高牆上升", "公尺", metres),
        ["pedalWallOneStageInitHeight"] = ("矮牆踏點", "公尺", metres),
        ["pedalWallOneStageLiftUp"] = ("矮牆上升", "公尺", metres),
        ["pedalWallEnemyDisToBoundary"] = ("對手離牆", "公尺", metres),
        ["closeRangeAngle"] = ("後退角度", "度", degrees),
        ["closeRangeLength"] = ("後退距離", "公尺", metres),
        ["attackBeforeRotatePercent"] = ("轉身", "%", percents),
        ["attackAfterRotatePercent"] = ("轉回", "%", percents),
        ["generalMoveRushHasBackwardSpeed"] = ("折返突刺", "", speeds),
        ["generalMoveRushNoBackwardSpeed"] = ("穿越突刺", "", speeds),
        ["pedalWallRushNoBackwardSpeed"] = ("蹬牆穿越", "", speeds),
        ["closeRangeRushNoBackwardSpeed"] = ("直衝穿越", "", speeds),
        ["generalMoveBeforeAttackParabolaPercent"] = ("瞄準位置", "%", percents),
        ["generalMoveBeforeAttackWaitSecond"] = ("跳躍瞄準", "秒", seconds),
        ["pedalWallBeforeAttackWaitSecond"] = ("蹬牆瞄準", "秒", seconds),
        ["closeRangeBeforeAttackWaitSecond"] = ("直衝瞄準", "秒", seconds),
        ["generalAttackMoveForward"] = ("揮擊前移", "公尺", metres),
        ["generalAttackMoveTime"] = ("揮擊時間", "秒", seconds),
        ["pedalWallAttackMoveFoward"] = ("蹬牆前移", "公尺", metres),
        ["pedalWallAttackMoveTime"] = ("蹬牆時間", "秒", seconds),
        ["closeRangeAttackMoveForward"] = ("直衝前移", "公尺", metres),
        ["closeRangeAttackMoveTime"] = ("直衝時間", "秒", seconds),
        ["knockUpDelay"] = ("擊飛延遲", "秒", seconds),
        ["knockUpTime"] = ("擊飛時間", "秒", seconds),
        ["knockUpHigh"] = ("擊飛高度", "公尺", metres),
        ["repelDelay"] = ("擊退延遲", "秒", seconds),
        ["repelVelocity"] = ("擊退速度", "", speeds),
        ["repelMinMagnificate"] = ("落區倍率", "", factors),
        ["repelMaxMagnificate"] = ("間距倍率", "", factors),
        ["repelMinDistance"] = ("最短擊退", "公尺", metres),
        ["repelMaxDistance"] = ("最遠擊退", "公尺", metres),
        ["repelFixedDistance"] = ("固定擊退", "公尺", metres),
        ["hitFriendDamageDistance"] = ("波及範圍", "公尺", metres),
        ["hitFriendDamageMagnificate"] = ("波及傷害", "倍", factors),
    };

    /// <summary>
    /// Returns the rows for all values that the client uses. The file also contains values that only the duel server uses. Authors change them directly in the
    /// file.
    /// </summary>
    public static MemberField[] Of(object route) => [.. Find(route, "")];

    static IEnumerable<MemberField> Find(object record, string path)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (known.TryGetValue(field.Name, out var named)) yield return new MemberField(path + field.Name, named.Label) { Unit = named.Unit, Limits = named.Limits };
            else if (field.FieldType.IsClass && field.GetValue(record) is { } inner and not (string or System.Collections.IEnumerable))
                foreach (var found in Find(inner, $"{path}{field.Name}.")) yield return found;
        }
    }
}
