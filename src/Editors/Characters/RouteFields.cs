using System.Reflection;

namespace RTE.CharacterEditor;

/// <summary>The numbers of a route, as rows show them.</summary>
static class RouteFields
{
    static readonly Dictionary<string, (string Label, string Unit)> known = new()
    {
        ["weaponLength"] = ("武器長", "公尺"),
        ["closeRangeOccurDis"] = ("直衝距離", "公尺"),
        ["pedalWallOccurDis"] = ("蹬牆距離", "公尺"),
        ["generalMoveHeight"] = ("移動高度", "公尺"),
        ["generalAttackHeight"] = ("出手高度", "公尺"),
        ["backwardMoveHeight"] = ("返回高度", "公尺"),
        ["generalMoveSpeed"] = ("移動速度", ""),
        ["generalMoveBeforeAttackSpeed"] = ("出手速度", ""),
        ["closeRangeSpeed"] = ("直衝速度", ""),
        ["comboSpeed"] = ("連擊速度", ""),
        ["pedalWallFirstHeight"] = ("上牆跳高", "公尺"),
        ["pedalWallSecondHeight"] = ("蹬牆跳高", "公尺"),
        ["pedalWallThirdHeight"] = ("落下高度", "公尺"),
        ["pedalWallSecondSlope"] = ("蹬牆斜度", "度"),
        ["pedalWallTwoStageInitHeight"] = ("高牆踏點", "公尺"),
        ["pedalWallTwoStageLiftUp"] = ("高牆上升", "公尺"),
        ["pedalWallOneStageInitHeight"] = ("矮牆踏點", "公尺"),
        ["pedalWallOneStageLiftUp"] = ("矮牆上升", "公尺"),
        ["pedalWallEnemyDisToBoundary"] = ("對手離牆", "公尺"),
        ["closeRangeAngle"] = ("後退角度", "度"),
        ["closeRangeLength"] = ("後退距離", "公尺"),
        ["attackBeforeRotatePercent"] = ("轉身", "%"),
        ["attackAfterRotatePercent"] = ("轉回", "%"),
        ["generalMoveRushHasBackwardSpeed"] = ("折返突刺", ""),
        ["generalMoveRushNoBackwardSpeed"] = ("穿越突刺", ""),
        ["pedalWallRushNoBackwardSpeed"] = ("蹬牆穿越", ""),
        ["closeRangeRushNoBackwardSpeed"] = ("直衝穿越", ""),
        ["generalMoveBeforeAttackParabolaPercent"] = ("瞄準位置", "%"),
        ["generalMoveBeforeAttackWaitSecond"] = ("跳躍瞄準", "秒"),
        ["pedalWallBeforeAttackWaitSecond"] = ("蹬牆瞄準", "秒"),
        ["closeRangeBeforeAttackWaitSecond"] = ("直衝瞄準", "秒"),
        ["generalAttackMoveForward"] = ("揮擊前移", "公尺"),
        ["generalAttackMoveTime"] = ("揮擊時間", "秒"),
        ["pedalWallAttackMoveFoward"] = ("蹬牆前移", "公尺"),
        ["pedalWallAttackMoveTime"] = ("蹬牆時間", "秒"),
        ["closeRangeAttackMoveForward"] = ("直衝前移", "公尺"),
        ["closeRangeAttackMoveTime"] = ("直衝時間", "秒"),
        ["knockUpDelay"] = ("擊飛延遲", "秒"),
        ["knockUpTime"] = ("擊飛時間", "秒"),
        ["knockUpHigh"] = ("擊飛高度", "公尺"),
        ["repelDelay"] = ("擊退延遲", "秒"),
        ["repelVelocity"] = ("擊退速度", ""),
        ["repelMinMagnificate"] = ("落區倍率", ""),
        ["repelMaxMagnificate"] = ("間距倍率", ""),
        ["repelMinDistance"] = ("最短擊退", "公尺"),
        ["repelMaxDistance"] = ("最遠擊退", "公尺"),
        ["repelFixedDistance"] = ("固定擊退", "公尺"),
        ["hitFriendDamageDistance"] = ("波及範圍", "公尺"),
        ["hitFriendDamageMagnificate"] = ("波及傷害", "倍"),
    };

    /// <summary>All that her ways depend on. What only servers of duels read is set in the file.</summary>
    public static MemberField[] Of(object route) => [.. Find(route, "")];

    static IEnumerable<MemberField> Find(object record, string path)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (known.TryGetValue(field.Name, out var named)) yield return new MemberField(path + field.Name, named.Label) { Unit = named.Unit };
            else if (field.FieldType.IsClass && field.GetValue(record) is { } inner and not (string or System.Collections.IEnumerable))
                foreach (var found in Find(inner, $"{path}{field.Name}.")) yield return found;
        }
    }
}
