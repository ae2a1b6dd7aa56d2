using Newtonsoft.Json;

namespace Kelto;

/// <summary>The enemies. Curves hold the value at level 1 and the value at level 100, as for units.</summary>
[LoadedAt(LoadTime.Login)]
public class EnemyPreset : Preset<EnemyPreset>
{
    public string name = "", characterType = "", prefab = "", cg = "", battle_SImage = "", battle_BImage = "";
    public string ultimateSkillCut = "", ultimateSkillHitEffect = "", fiveElements = "", enemyLevel = "";
    public int normalAttack, weaponSkill, passiveSkill, ultimateSkill;
    public string fallAreaCenter = "", fallAreaType = "";
    public int[] fallAreaAngle = [];
    public float[] fallAreaExtraRadius = [];
    public int[] hp = [], atk = [], def = [];
    public int weight;
    public float rng;
    public int[] agi = [], dex = [], cri = [];
    public float[] blc = [];
    public int[] unyong = [];
    public int exHit;
    public string enemyTag = "", weaponType = "";
    public int aiStateGroup;
    public string tip = "";

    [JsonIgnore]
    public FiveElements Element => Parser.ToEnum(fiveElements, FiveElements.Null);

    [JsonIgnore]
    public WeaponType Weapon => Parser.ToEnum(weaponType, WeaponType.Null);

    [JsonIgnore]
    public CharacterType Kind => Parser.ToEnum(characterType, CharacterType.Null);

    [JsonIgnore]
    public EnemyLevelType Rank => Parser.ToEnum(enemyLevel, EnemyLevelType.Null);
}
