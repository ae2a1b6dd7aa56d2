using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>A unit in a battle, either a companion or an enemy: its attributes, skills, position and status effects.</summary>
public sealed partial class Character
{
    /// <summary>Default size of a unit whose data asset is missing.</summary>
    static readonly CylinderCollider defaultBody = new();

    readonly CylinderCollider body;

    /// <summary>Creates a companion, or a unit of the other player in a match.</summary>
    /// <param name="accessories">The unit's accessories, with the attributes that they have on this unit. Null if it has none.</param>
    /// <param name="asset">Size and movement settings of the unit. Without it, the unit has default values.</param>
    public Character(Fight fight, Sabrel unit, int battleID, CharacterCompleteAssetMenu? asset = null, IEnumerable<Accessory>? accessories = null)
        : this(fight, battleID, unit.PresetID, asset)
    {
        var row = SabrelPreset.Instance.DictID[unit.PresetID];
        (SBID, Name, DeadState) = (unit.ID, row.name, unit.DeadState);
        (SmallPicture, LargePicture, FormationPicture) = SkinPreset.Instance.Find(unit.Skin[0]) is { } skin
            ? (skin.battle_SImage, skin.battle_BImage, skin.formationCutInIcon) : (row.battle_SImage, row.battle_BImage, row.formationCutInIcon);
        (UltimateSkillCutKey, UltimateSkillHitEffect) = (row.ultimateSkillCut, row.ultimateSkillHitEffect);
        (FiveElements, WeaponType, CharacterType) = (row.Element, row.Weapon, row.Kind);
        Personality = Parser.ToEnum(row.personality, Personality.Natural);
        EnemyFlag = FlagFactory.CreateBinaryFlag(row.enemyTag, EnemyTag.Null);
        FallArea = IFallArea.Create(this, row.fallAreaType, row.fallAreaCenter, row.fallAreaAngle, row.fallAreaExtraRadius);
        Attr = new CharacterAttr(CharacterBaseAttr.Create(unit, row), this, Tools.IsSbIDValid(unit.ID) ? unit : null);

        accessorybuffs = FindAccessoryEffects(accessories ?? []);
        characterRoute = PredictivePath.Create(this, asset?.baseAssetMenu?.routeAssetMenu);
        NormalAttack = SkillFactory.CreateActiveSkill(row.normalAttack, this);
        WeaponSkill = SkillFactory.CreateActiveSkill(Tools.GetSBActiveSkillID(row.weaponSkill, unit.WeaponSkillLevel), this);
        UltimateSkill = SkillFactory.CreateActiveSkill(Tools.GetSBActiveSkillID(row.ultimateSkill, unit.UltimateSkillLevel), this);
        PassiveSkill = SkillFactory.CreatePassiveSkill(Tools.GetSBPassiveSkillID(row.passiveSkill, unit.PassiveSkillLevel), this);
    }

    /// <summary>Creates an enemy.</summary>
    /// <param name="asset">Size and movement settings of the unit. Without it, the unit has default values.</param>
    public Character(Fight fight, EnemyPreset row, int battleID, int level, CharacterCompleteAssetMenu? asset = null)
        : this(fight, battleID, row.ID, asset)
    {
        (Name, Faction) = (row.name, Faction.Monster);
        (SmallPicture, LargePicture) = (row.battle_SImage, row.battle_BImage);
        (UltimateSkillCutKey, UltimateSkillHitEffect) = (row.ultimateSkillCut, row.ultimateSkillHitEffect);
        (FiveElements, WeaponType, CharacterType) = (row.Element, row.Weapon, row.Kind);
        EnemyLevelType = row.Rank;
        EnemyFlag = FlagFactory.CreateBinaryFlag(row.enemyTag, EnemyTag.Null);
        FallArea = IFallArea.Create(this, row.fallAreaType, row.fallAreaCenter, row.fallAreaAngle, row.fallAreaExtraRadius);
        var morale = Has(EnemyTag.HighWarfare) ? ConstData.UNYONG_MAX : Has(EnemyTag.LowWarfare) ? 0 : ConstData.UNYONG_START;
        Attr = new CharacterAttr(CharacterBaseAttr.Create(row, level, morale), this);

        characterRoute = PredictivePath.Create(this, asset?.baseAssetMenu?.routeAssetMenu);
        NormalAttack = SkillFactory.CreateActiveSkill(row.normalAttack, this);
        WeaponSkill = SkillFactory.CreateActiveSkill(row.weaponSkill, this);
        UltimateSkill = SkillFactory.CreateActiveSkill(row.ultimateSkill, this);
        PassiveSkill = SkillFactory.CreatePassiveSkill(row.passiveSkill, this);
    }

    Character(Fight fight, int battleID, int presetID, CharacterCompleteAssetMenu? asset)
    {
        (Fight, BattleID, PresetID, Asset) = (fight, battleID, presetID, asset);
        body = asset?.baseAssetMenu?.cylinderCollider ?? defaultBody;
        KnockUpToRepel = (asset?.baseAssetMenu?.routeAssetMenu as HeavyWeaponRouteAssetMenu)?.heavyWeaponConfig.knockUpToRepel ?? new KnockUpToRepel();
    }

    public Fight Fight { get; }

    /// <summary>ID of the unit in this battle: 0 to 4 for companions, 5 and above for enemies.</summary>
    public int BattleID { get; }

    /// <summary>ID of the unit's row in the table of companions or enemies.</summary>
    public int PresetID { get; }

    /// <summary>Model and movement settings of the unit; null if its data asset is missing.</summary>
    public CharacterCompleteAssetMenu? Asset { get; }

    /// <summary>ID of the companion in the player's account; 0 if the player does not own the unit.</summary>
    public long SBID { get; }

    public string Name { get; } = "";

    /// <summary>Name of the small portrait, in the unit's current skin.</summary>
    public string SmallPicture { get; } = "";

    /// <summary>Name of the large portrait, in the unit's current skin.</summary>
    public string LargePicture { get; } = "";

    /// <summary>Name of the picture that is shown when the unit takes part in a formation.</summary>
    public string FormationPicture { get; } = "";

    /// <summary>Name of the full-screen picture (cut-in) that is shown before the unit's ultimate. Empty if the unit has none of its own.</summary>
    public string UltimateSkillCutKey { get; } = "";

    /// <summary>Name of the visual effect on the targets of the unit's ultimate. Empty if the unit has none of its own.</summary>
    public string UltimateSkillHitEffect { get; } = "";

    public Faction Faction { get; set; }

    public FiveElements FiveElements { get; }

    public WeaponType WeaponType { get; }

    public CharacterType CharacterType { get; }

    public EnemyLevelType EnemyLevelType { get; }

    public Personality Personality { get; }

    /// <summary>Binary flags of <see cref="EnemyTag"/>.</summary>
    public uint EnemyFlag { get; }

    public bool IsBoss => EnemyLevelType == EnemyLevelType.Boss;

    public CharacterAttr Attr { get; private set; } = null!;

    public ActiveSkill? NormalAttack { get; set; }

    public ActiveSkill? WeaponSkill { get; set; }

    public ActiveSkill? UltimateSkill { get; set; }

    public PassiveSkill? PassiveSkill { get; set; }

    /// <summary>Rule by which the computer selects targets for this unit.</summary>
    public AiStrategy AiStrategy { get; set; }

    /// <summary>False if a status effect prevents the unit from acting in this turn.</summary>
    public bool IsActivable { get; set; }

    /// <summary>True if the unit's place in the turn order has changed and the display is not updated yet.</summary>
    public bool IsWeightChange { get; set; }

    /// <summary>True if the unit uses its weapon skill instead of its normal attack in the current attack.</summary>
    public bool IsWeaponSkill { get; set; }

    /// <summary>True if the unit attacks with its ultimate.</summary>
    public bool IsUseUlt { get; set; }

    /// <summary>True if the unit has moved to the front of the turn order to use its ultimate.</summary>
    public bool IsUseUlt_Reserve { get; set; }

    public string BattleIDAndName => $"[{BattleID}]{Name}";

    public bool Has(EnemyTag tag) => Tools.CheckBinaryFlag(EnemyFlag, (int)tag);

    /// <summary>Sets the values with which the unit starts the battle.</summary>
    public void AttributeSetting(int nowHp, int unyoung, AiStrategy aiStrategy)
    {
        Attr.NowHp = nowHp;
        InitUnyoungValue(unyoung);
        AiStrategy = aiStrategy;
    }

    public void ClearSkill(ActiveSkillType type)
    {
        if (type == ActiveSkillType.Ultimate) UltimateSkill = null;
        if (type == ActiveSkillType.Weapon) WeaponSkill = null;
    }

    /// <summary>Returns a copy of the unit. It is used to predict the turn order without changing the unit.</summary>
    public Character Clone()
    {
        var copy = (Character)MemberwiseClone();
        copy.Attr = Attr.Clone();
        return copy;
    }

    /// <summary>Casts the effects of the unit's accessories on the unit.</summary>
    public void RunAccessoryUtility()
    {
        foreach (var effect in accessorybuffs) effect.Cast(this, false);
    }

    Utility[] FindAccessoryEffects(IEnumerable<Accessory> accessories)
    {
        int[] ids = [.. accessories.SelectMany(static accessory => (int[])[accessory.Buff, accessory.PairBuff])];
        return UtilityFactory.CreateUtilities(ids, BattleID, UtilitySourceType.PassiveSkill);
    }
}
