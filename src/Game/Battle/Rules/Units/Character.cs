using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>Somebody in a battle, one of the player's units or a foe: who she is, what she can do, where she stands and what works on her.</summary>
public sealed partial class Character
{
    /// <summary>What counts where a record has no body: a grown person.</summary>
    static readonly CylinderCollider person = new();

    readonly CylinderCollider body;

    /// <summary>A unit of the player, or of another player in a match.</summary>
    /// <param name="accessories">What she wears, where that is not known from the player's own things.</param>
    /// <param name="asset">Her room and how she moves; without it she is like anybody.</param>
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
        FallArea = IFallArea.Of(this, row.fallAreaType, row.fallAreaCenter, row.fallAreaAngle, row.fallAreaExtraRadius);
        Attr = new CharacterAttr(CharacterBaseAttr.Of(unit, row), this, Tools.IsSbIDValid(unit.ID) ? unit : null);

        accessorybuffs = FindAccessoryEffects(accessories ?? FindAccessories(unit));
        characterRoute = PredictivePath.Of(this, asset?.baseAssetMenu?.routeAssetMenu);
        NormalAttack = SkillFactory.CreateActiveSkill(row.normalAttack, this);
        WeaponSkill = SkillFactory.CreateActiveSkill(Tools.GetSBActiveSkillID(row.weaponSkill, unit.WeaponSkillLevel), this);
        UltimateSkill = SkillFactory.CreateActiveSkill(Tools.GetSBActiveSkillID(row.ultimateSkill, unit.UltimateSkillLevel), this);
        PassiveSkill = SkillFactory.CreatePassiveSkill(Tools.GetSBPassiveSkillID(row.passiveSkill, unit.PassiveSkillLevel), this);
    }

    /// <summary>A foe.</summary>
    /// <inheritdoc cref="Character(Fight, Sabrel, int, CharacterCompleteAssetMenu?, IEnumerable{Accessory}?)"/>
    public Character(Fight fight, EnemyPreset row, int battleID, int level, CharacterCompleteAssetMenu? asset = null)
        : this(fight, battleID, row.ID, asset)
    {
        (Name, Faction) = (row.name, Faction.Monster);
        (SmallPicture, LargePicture) = (row.battle_SImage, row.battle_BImage);
        (UltimateSkillCutKey, UltimateSkillHitEffect) = (row.ultimateSkillCut, row.ultimateSkillHitEffect);
        (FiveElements, WeaponType, CharacterType) = (row.Element, row.Weapon, row.Kind);
        EnemyLevelType = row.Rank;
        EnemyFlag = FlagFactory.CreateBinaryFlag(row.enemyTag, EnemyTag.Null);
        FallArea = IFallArea.Of(this, row.fallAreaType, row.fallAreaCenter, row.fallAreaAngle, row.fallAreaExtraRadius);
        var heart = Has(EnemyTag.HighWarfare) ? ConstData.UNYONG_MAX : Has(EnemyTag.LowWarfare) ? 0 : ConstData.UNYONG_START;
        Attr = new CharacterAttr(CharacterBaseAttr.Of(row, level, heart), this);

        characterRoute = PredictivePath.Of(this, asset?.baseAssetMenu?.routeAssetMenu);
        NormalAttack = SkillFactory.CreateActiveSkill(row.normalAttack, this);
        WeaponSkill = SkillFactory.CreateActiveSkill(row.weaponSkill, this);
        UltimateSkill = SkillFactory.CreateActiveSkill(row.ultimateSkill, this);
        PassiveSkill = SkillFactory.CreatePassiveSkill(row.passiveSkill, this);
    }

    Character(Fight fight, int battleID, int presetID, CharacterCompleteAssetMenu? asset)
    {
        (Fight, BattleID, PresetID, Asset) = (fight, battleID, presetID, asset);
        body = asset?.baseAssetMenu?.cylinderCollider ?? person;
        KnockUpToRepel = (asset?.baseAssetMenu?.routeAssetMenu as HeavyWeaponRouteAssetMenu)?.heavyWeaponConfig.knockUpToRepel ?? new KnockUpToRepel();
    }

    public Fight Fight { get; }

    /// <summary>Who she is in this battle: 0 to 4 for the player's places, 5 and more for those of the foes.</summary>
    public int BattleID { get; }

    /// <summary>Her row among the units or the foes.</summary>
    public int PresetID { get; }

    /// <summary>How she looks and moves.</summary>
    public CharacterCompleteAssetMenu? Asset { get; }

    /// <summary>The unit of the player that she is; 0 for none.</summary>
    public long SBID { get; }

    public string Name { get; } = "";

    /// <summary>The keys of her portraits, in the outfit that she wears.</summary>
    public string SmallPicture { get; } = "";

    /// <inheritdoc cref="SmallPicture"/>
    public string LargePicture { get; } = "";

    /// <summary>How she is pictured when a formation is called out.</summary>
    public string FormationPicture { get; } = "";

    /// <summary>The keys of what is shown before her ultimate, and on those whom it hits; nothing for none of her own.</summary>
    public string UltimateSkillCutKey { get; } = "";

    /// <inheritdoc cref="UltimateSkillCutKey"/>
    public string UltimateSkillHitEffect { get; } = "";

    public Faction Faction { get; set; }

    public FiveElements FiveElements { get; }

    public WeaponType WeaponType { get; }

    public CharacterType CharacterType { get; }

    public EnemyLevelType EnemyLevelType { get; }

    public Personality Personality { get; }

    /// <summary>A set of <see cref="EnemyTag"/>.</summary>
    public uint EnemyFlag { get; }

    public bool IsBoss => EnemyLevelType == EnemyLevelType.Boss;

    public CharacterAttr Attr { get; private set; } = null!;

    public ActiveSkill? NormalAttack { get; set; }

    public ActiveSkill? WeaponSkill { get; set; }

    public ActiveSkill? UltimateSkill { get; set; }

    public PassiveSkill? PassiveSkill { get; set; }

    /// <summary>Whom she goes for when the computer leads her.</summary>
    public AiStrategy AiStrategy { get; set; }

    /// <summary>Effects may take her turn away.</summary>
    public bool IsActivable { get; set; }

    /// <summary>Her place in the order has changed, which the order's display has yet to show.</summary>
    public bool IsWeightChange { get; set; }

    /// <summary>Her attack has become her weapon skill.</summary>
    public bool IsWeaponSkill { get; set; }

    /// <summary>She attacks with her ultimate.</summary>
    public bool IsUseUlt { get; set; }

    /// <summary>She has stepped forward in the order to use her ultimate.</summary>
    public bool IsUseUlt_Reserve { get; set; }

    public string BattleIDAndName => $"[{BattleID}]{Name}";

    public bool Has(EnemyTag tag) => Tools.CheckBinaryFlag(EnemyFlag, (int)tag);

    /// <summary>As she comes into the battle.</summary>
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

    /// <summary>A copy to try out when her next turn would come.</summary>
    public Character Clone()
    {
        var copy = (Character)MemberwiseClone();
        copy.Attr = Attr.Clone();
        return copy;
    }

    /// <summary>Lets what she wears act on her.</summary>
    public void RunAccessoryUtility()
    {
        foreach (var effect in accessorybuffs) effect.Cast(this, false);
    }

    static IEnumerable<Accessory> FindAccessories(Sabrel unit)
    {
        if (!Tools.IsSbIDValid(unit.ID)) yield break;
        var owned = User.AccessoryNetwork.AccessoryDict;
        foreach (var id in unit.AccessoryArray)
        {
            if (owned.GetValueOrDefault(id) is not { } accessory) continue;
            accessory.SetAttribute(unit.PresetID);
            yield return accessory;
        }
    }

    Utility[] FindAccessoryEffects(IEnumerable<Accessory> accessories)
    {
        int[] ids = [.. accessories.SelectMany(static accessory => (int[])[accessory.Buff, accessory.PairBuff])];
        return UtilityFactory.CreateUtilities(ids, BattleID, UtilitySourceType.PassiveSkill);
    }
}
