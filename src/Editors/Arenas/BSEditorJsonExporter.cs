using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto;

/// <summary>Exports arenas, and objects on which units can stand, to the files of the duel server. This server runs battles between players.</summary>
public sealed class BSEditorJsonExporter
{
    /// <summary>Name of the setting that contains the data folder of the duel server, which runs battles between players.</summary>
    public const string FolderSetting = "DuelServerData";

    const int Places = 5;

    public static string MapFolder => FolderOf(ConstData.PVP_SERVER_JSON_PVPBATTLEMAP_FOLDER);

    public static string HDOFolder => FolderOf(ConstData.PVP_SERVER_JSON_HDO_FOLDER);

    /// <summary>Writes the file of an arena for the duel server.</summary>
    /// <param name="nestedPrefab">The arena in the scene, with its starting positions and the objects on which units can stand.</param>
    /// <exception cref="IOException">The folder does not exist, or the file cannot be written.</exception>
    public void CreatBSJsonFile(SceneObject nestedPrefab, string fileName) => Write(MapFolder, fileName, BSPrefabToData(nestedPrefab));

    /// <summary>Writes a file with the objects of an arena on which units can stand, for the duel server.</summary>
    /// <param name="nestedPrefab">The arena in the scene.</param>
    /// <exception cref="IOException">The folder does not exist, or the file cannot be written.</exception>
    public void CreatHDOJsonFile(SceneObject nestedPrefab, string fileName) => Write(HDOFolder, fileName, HDOPrefabToData(nestedPrefab));

    public PVPBattleMapData BSPrefabToData(SceneObject nestedPrefab) => new()
    {
        radius = nestedPrefab.GetBelow<BattleMapSetting>()?.BattleRadius ?? 0,
        characterPosList = [.. PlacesOf(nestedPrefab, "Characters/Sabrels/Player"), .. PlacesOf(nestedPrefab, "Characters/Enemys/Enemy")],
        movableObjectPosList = [.. (CompletedBSAssetMenu.FindHDOsRoot(nestedPrefab)?.Transform.Children ?? []).Select(static child => GetPVPMObjPosData(child.Object))],
    };

    public static PVPMovableObjectPosition GetPVPMObjPosData(SceneObject obj)
        => new() { position = obj.Transform.Position, rotation = YawOf(obj), name = obj.Name };

    public PVPMovableObject HDOPrefabToData(SceneObject nestedPrefab)
    {
        var data = new PVPMovableObject { name = nestedPrefab.Name, colliderSize = Vector3.One };
        if (nestedPrefab.Get<BoxHDO>() is { } box) (data.colliderCenter, data.colliderSize) = (box.center, box.size);
        else if (nestedPrefab.Get<CylinderBattleCollider>() is { } cylinder)
            (data.colliderType, data.colliderCenter, data.colliderSize) = (BattleColliderType.Cylinder, cylinder.center, new Vector3(cylinder.radius, cylinder.height, 0));
        if (nestedPrefab.Get<BattleEvent>() is { } terrain)
            (data.eventType, data.eventTiming, data.eventUtilityID) = (terrain.type, terrain.timing, terrain.utilityID);
        return data;
    }

    static IEnumerable<PVPCharacterPosition?> PlacesOf(SceneObject arena, string name) => Enumerable.Range(1, Places).Select(number
        => arena.Child($"{name}{number}") is { } place ? new PVPCharacterPosition { position = place.Transform.Position, rotation = YawOf(place) } : null);

    /// <summary>Returns the rotation around the vertical axis, in degrees from 0 to less than 360.</summary>
    static float YawOf(SceneObject turned) => MathF.Round(turned.Transform.WorldAngles.Y, 3) % 360;

    static string FolderOf(string name)
        => Settings.GetText(FolderSetting) is { Length: > 0 } root ? $"{root}/aa/Preset/JSON/tw/{name}/" : throw new DirectoryNotFoundException($"設定 {FolderSetting} 沒有寫明資料夾。");

    static void Write(string folder, string fileName, object data)
    {
        if (!Directory.Exists(folder)) throw new DirectoryNotFoundException($"找不到資料夾 {folder}");
        SafeFile.WritePlain($"{folder}{fileName}.json", WireFormat.Write(data));
    }
}
