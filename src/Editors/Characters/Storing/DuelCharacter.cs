using Kelto.AssetMenu;
using Kelto.Networking;

namespace RTE.CharacterEditor;

/// <summary>Writes how somebody reaches her targets, and the room that she takes, as a server for duels reads them.</summary>
public static class DuelCharacter
{
    public static void AssetMenuToJson(CharacterBaseAssetMenu record, string name)
        => SafeFile.WritePlain($"{Tools.GetPVPJsonFolderPath(ConstData.PVP_SERVER_JSON_CHARACTER_FOLDER)}{name}.json", WireFormat.Write(Describe(record)));

    /// <summary>A chief has no ways of its own.</summary>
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
        return config is null ? new { weaponType, record.cylinderCollider } : new { weaponType, Config = config, record.cylinderCollider };
    }
}
