using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Base class of the tables of units and enemies. Each of these attributes contains the values at level 1 and at level 100: <c>hp</c> (health), <c>atk</c>
/// (attack), <c>def</c> (defense), <c>agi</c> (agility, to hit), <c>dex</c> (dexterity, to evade), <c>cri</c> (critical hits) and <c>blc</c> (balance, which
/// increases damage).
/// </summary>
public abstract class FighterPreset<T> : Preset<T> where T : FighterPreset<T>, new()
{
    public string name = "", characterType = "", prefab = "", cg = "", battle_SImage = "", battle_BImage = "";
    public string ultimateSkillCut = "", ultimateSkillHitEffect = "";
    public int normalAttack, weaponSkill, passiveSkill, ultimateSkill;
    public string fiveElements = "", fallAreaCenter = "", fallAreaType = "";
    public int[] fallAreaAngle = [];
    public float[] fallAreaExtraRadius = [];
    public int[] hp = [], atk = [], def = [];
    public int weight;
    public float rng;
    public int[] agi = [], dex = [], cri = [];
    public float[] blc = [];
    public int exHit;
    public int[] unyong = [];
    public string enemyTag = "", weaponType = "";
    public int aiStateGroup;

    [JsonIgnore]
    public FiveElements Element => Parser.ToEnum(fiveElements, FiveElements.Null);

    [JsonIgnore]
    public WeaponType Weapon => Parser.ToEnum(weaponType, WeaponType.Null);

    [JsonIgnore]
    public CharacterType Kind => Parser.ToEnum(characterType, CharacterType.Null);
}
