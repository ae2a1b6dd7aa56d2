using Kelto.AssetMenu;
using Kelto.Networking;
using Newtonsoft.Json.Linq;

namespace RTE.CharacterEditor;

/// <summary>Writes the route and the collider of a character to a file for the duel server, which runs battles between players.</summary>
public static class DuelCharacter
{
    /// <summary>
    /// Names of the values for the character's route to its target, in the order that the duel server expects. Each weapon type has only some of them.
    /// </summary>
    static readonly string[] order =
    [
        "pedalWallConfig", "weaponHeightConfig", "weaponSpeedConfig", "comboSpeed", "generalMoveRushHasBackwardSpeed", "generalMoveRushNoBackwardSpeed", "pedalWallRushHasBackwardSpeed",
        "pedalWallRushNoBackwardSpeed", "closeRangeRushNoBackwardSpeed", "generalMoveBeforeAttackParabolaPercent", "generalMoveBeforeAttackWaitSecond", "pedalWallBeforeAttackWaitSecond",
        "closeRangeBeforeAttackWaitSecond", "attackBeforeRotatePercent", "attackAfterRotatePercent", "pedalWallOccurDis", "closeRangeOccurDis", "closeRangeConfig", "attackMoveConfig",
        "weaponLength", "knockUpToRepel",
    ];

    public static void AssetMenuToJson(CharacterBaseAssetMenu record, string name)
        => SafeFile.WritePlain($"{Tools.GetPVPJsonFolderPath(ConstData.PVP_SERVER_JSON_CHARACTER_FOLDER)}{name}.json", WireFormat.Write(Describe(record)));

    /// <summary>Returns the object to write. For a boss, it contains no values for the route to the target.</summary>
    static object Describe(CharacterBaseAssetMenu record)
    {
        var (weaponType, config) = record.routeAssetMenu switch
        {
            PoleWeaponRouteAssetMenu pole => (WeaponType.Pole, pole.poleWeaponConfig),
            SmallArmsRouteAssetMenu small => (WeaponType.Small, small.smallArmsConfig),
            HeavyWeaponRouteAssetMenu heavy => (WeaponType.Heavy, heavy.heavyWeaponConfig),
            ShortWeaponRouteAssetMenu close => (WeaponType.Short, close.shortWeaponConfig),
            ThrowWeaponRouteAssetMenu thrown => (WeaponType.Throw, (object?)thrown.throwWeaponConfig),
            _ => (WeaponType.HorsePython, null),
        };
        return config is null ? new { weaponType, record.cylinderCollider } : new { weaponType, Config = Sort(config), record.cylinderCollider };
    }

    static JObject Sort(object config) => new(JObject.Parse(WireFormat.Write(config)).Properties().OrderBy(static value => Array.IndexOf(order, value.Name)));
}
