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
        ["pedalWallSecondHeight"] = ("蹬牆跳高", "公尺"),
        ["pedalWallThirdHeight"] = ("落下高度", "公尺"),
        ["closeRangeAngle"] = ("後退角度", "度"),
        ["closeRangeLength"] = ("後退距離", "公尺"),
        ["attackBeforeRotatePercent"] = ("轉身", "%"),
        ["attackAfterRotatePercent"] = ("轉回", "%"),
        ["generalMoveRushHasBackwardSpeed"] = ("突刺速度", ""),
        ["generalMoveBeforeAttackWaitSecond"] = ("瞄準", "秒"),
        ["generalAttackMoveForward"] = ("揮擊前移", "公尺"),
        ["knockUpTime"] = ("擊飛時間", "秒"),
        ["knockUpHigh"] = ("擊飛高度", "公尺"),
        ["repelVelocity"] = ("擊退速度", ""),
    };

    /// <summary>Those that have a name for it; the others are set in the file.</summary>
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
