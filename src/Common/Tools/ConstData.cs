/*
 * Holds values that other code reads by name, with no logic or mutable state. The const values are
 * copied into each assembly that uses them, so after a change all of these must be rebuilt; the
 * colors are read at run time. Some values have counterparts: Team declares its own limits, equal
 * to TEAM_MEMBERS_MAX_COUNT and CHEERUPSKILL_AMOUNT, and both sides must change together.
 * TimeWindow parses with DATETIME_FORMAT, so table texts in another format count as invalid and
 * their periods stay closed.
 */
namespace Kelto;

/// <summary>Fixed names and numbers of the game.</summary>
public static class ConstData
{
    public const string USER_CONFIG = "UserConfig", ACCOUNT_CONFIG = "AccountConfig";

    // Folders and paths.
    public const string JSON_PATH = "JSON/{0}/", PVP_SERVER_JSON_PATH = "PVPServer/{0}/";
    public const string PVP_SERVER_JSON_CHARACTER_FOLDER = "Character", PVP_SERVER_JSON_PVPBATTLEMAP_FOLDER = "PVPBattleMap";
    /// <summary>
    /// The "Root/..." values repeat the root's name instead of building on CHARACTER_ROOT, so
    /// renaming the root means editing each of them.
    /// </summary>
    public const string PVP_SERVER_JSON_HDO_FOLDER = "HDO", CHARACTER_ROOT = "Root", CHARACTER_BODY = "Root/Body";
    public const string CHARACTER_FACE = "Root/Face", CHARACTER_WEAPON = "Root/Weapon", CHARACTER_WEAPON_EFFECT = "Root/loc_E_Weapon";
    public const string CHARACTER_TRANSPARENT = "Root/Transparent", CHARACTER_HIPS = "Root/Hips", PREFAB_PATH_CHARACTER = "Character/";
    public const string PREFAB_PATH_PROJECTOR = "Prefab/Projector/", PREFAB_PATH_FURNITURE = "Dorm/Furniture/Prefab/";
    /// <summary>
    /// These paths end with a slash, so a file name can be appended directly.
    /// </summary>
    public const string EFFECT_PATH = "Effects/", STAGE_BG = "UI/0006/", STAGE_ICON = "UI/0005/", MOVIE_PATH = "Movie/";
    public const string BGM_PATH = "Audio/Bgm/", SE_UTILITY_PATH = "Audio/SE/Utility/";
    /// <summary>
    /// CHARACTER_ASSETMENU_PATH has no slash at the end, so whatever is appended needs its own. The
    /// file kinds are texts because the leading zero counts: 1 formatted as a plain number gives
    /// "1", not "01".
    /// </summary>
    public const string CHARACTER_ASSETMENU_PATH = "Assets/aa/Characters/AssetMenu", FILE_KIND_CHARACTER = "C", FILE_KIND_SABREL = "01";
    public const string FILE_KIND_ENEMY = "02", FILE_KIND_NPC = "03";

    // Layers and tags of scene objects.
    public const string LAYER_GROUND = "Ground", LAYER_MOVABLEOBJECT_1 = "MovableObject1", LAYER_MOVABLEOBJECT_2 = "MovableObject2";
    public const string LAYER_PARTICLE = "Particle", LAYER_PROMPTOBJECT = "PromptObject", LAYER_MOVABLEOBJECT_0 = "MovableObject0";
    public const string LAYER_SABREL = "Sabrel", LAYER_ENEMY = "Enemy", LAYER_ULTIMATESKILL_BACK = "UltimateSkillBack";
    public const string LAYER_ULTIMATESKILL_FRONT = "UltimateSkillFront", LAYER_UI_TOP = "UITop", TAG_GRASSLAND = "Grassland";
    public const string TAG_JUNGLE = "Jungle", TAG_SWAMP = "Swamp", TAG_DESERT = "Desert";

    // Separators of alternatives, conditions and effects in table values.
    public const char SEPARATOR_OR = ',', SEPARATOR_AND = '&', SEPARATOR_UTILITY = ';';

    /// <summary>Format of dates with time in tables, for example "2025:03:15.12:00".</summary>
    public const string DATETIME_FORMAT = @"yyyy\:MM\:dd\.HH\:mm";

    // Names of the triggers that start the animations of a character.
    public const string ANIM_TRIGGER_STAND = "Stand01", ANIM_TRIGGER_SLEEP = "Condition01", ANIM_TRIGGER_BEATEN = "Beaten";
    /// <summary>
    /// The number suffixes are not uniform ("Stand01", "Dodge_02"), so a trigger's text cannot be
    /// derived from the name of its constant.
    /// </summary>
    public const string ANIM_TRIGGER_DODGE = "Dodge_02", ANIM_TRIGGER_DIE = "Die", ANIM_TRIGGER_FORMATION = "Formation";
    public const string ANIM_TRIGGER_EXIT = "Exit";

    // Formations: heights and areas in world units, angles in degrees, all times in seconds.
    public const float FORMATION_PROJECTOR_HEIGHT_OFFSET = 10, FORMATION_TRIANGLE_EFFECT_MIN_AREA = 5;
    public const float FORMATION_TRIANGLE_EFFECT_MAX_AREA = 10.5f, FORMATION_SHOW_CHARACTER_CUT_IN_TIME = 0.8f;
    public const float FORMATION_SINGLE_EFFECT_START_LIFE_TIME = 1.7f, FORMATION_SINGLE_EFFECT_LOOP_LIFE_TIME = 1.5f;
    /// <summary>
    /// One pass of start, loop and end lasts 1.7 + 1.5 + 1.85 = 5.05 seconds, for the single effect
    /// and the formation effect alike.
    /// </summary>
    public const float FORMATION_SINGLE_EFFECT_END_LIFE_TIME = 1.85f, FORMATION_EFFECT_START_LIFE_TIME = 1.7f;
    public const float FORMATION_EFFECT_LOOP_LIFE_TIME = 1.5f, FORMATION_EFFECT_END_LIFE_TIME = 1.85f, FORMATION_START_DELAY = 2;
    /// <summary>
    /// The angles are the interior angles of regular polygons, (n - 2) * 180 / n: 60 for three
    /// corners, 90 for four, 108 for five.
    /// </summary>
    public const float FORMATION_ATTACK_DELAY = 1.8f, FORMATION_REGULAR_ANGLE_EQUILATERAL_TRIANGLE = 60;
    public const float FORMATION_REGULAR_ANGLE_EQUILATERAL_RECTANGLE = 90, FORMATION_REGULAR_ANGLE_EQUILATERAL_PENTAGON = 108;

    // Constants for battles, and for the growth of units. "Unyong" is the morale of a unit.
    public const int TEAM_MEMBERS_MAX_COUNT = 5;
    /// <summary>
    /// PERCENT in these names goes with fractions of one, not with numbers up to 100: 1.5 is 150
    /// percent.
    /// </summary>
    public const float CRITICAL_DAMAGE_PERCENT = 1.5f, CHARACTER_RANGE_PROJECTOR_HEIGHT = 2.5f;
    public const int CHARACTER_BUFF_MAX_COUNT = 99;
    /// <summary>
    /// A damage clamped to this range is at least 1 and has at most five digits.
    /// </summary>
    public const float DAMAGE_MIN = 1, DAMAGE_MAX = 99999;
    /// <summary>
    /// Additions of 3 do not land on the maximum: from 50, sixteen give 98 and the seventeenth
    /// gives 101, so the sum has to be capped at UNYONG_MAX.
    /// </summary>
    public const int UNYONG_START = 50, UNYONG_MAX = 100, CHARACTER_BLC_MIN = 100, CHARACTER_BLC_MAX = 100, REST_UNYONG_ADDITION = 3;
    public const float DAMAGE_TEXT_HEIGHT_OFFSET = 1.5f, PARTICLE_DURATION = 5;
    /// <summary>
    /// Characters count levels from 1, so reaching level 100 takes 99 steps. Accessories count from
    /// 0, so level 9 takes 9 steps.
    /// </summary>
    public const byte CHARACTER_INIT_LEVEL = 1, CHARACTER_MAX_LEVEL = 100;
    public const float FIVE_ELEMENT_GOOD_DAMAGE_PERCENT = 1.5f, FIVE_ELEMENT_BAD_DAMAGE_PERCENT = 0.5f;
    public const byte ACCESSORY_INIT_LEVEL = 0, ACCESSORY_MAX_LEVEL = 9;
    public const float HEIGHT_DAMAGE_POWER = 1.1f;
    public const int RETURN_SELECTABLE_MAX = 20, DISMANTLING_SELECTABLE_MAX = 20, STRENGTHEN_SELECTABLE_MAX = 20;
    /// <summary>
    /// The three directions fall in steps of 0.05: 1 in front, 0.95 at the side, 0.9 behind.
    /// </summary>
    public const float INJURY_MAGNIFICATION = 0.1f, DEFEND_FORWARD_ADDITION = 1, DEFEND_LATERAL_ADDITION = 0.95f;
    public const float DEFEND_BACKWARD_ADDITION = 0.9f, ACUPOINT_DURATION = 5;
    public const int ACUPOINT_MIN_CLICK_POINT = 1, ACUPOINT_MAX_CLICK_POINT = 7;
    public const float ACUPOINT_DAMAGE_POWER = 1.2f;
    /// <summary>
    /// Negative numbers keep these IDs apart from positive ones.
    /// </summary>
    public const int UTILITY_ID_SEALACUPOINT = -10001, UTILITY_ID_SEALSKILL = -10002, UTILITY_ID_IMMOBILIZATION = -10003;

    // Durations of UI animations, in seconds.
    public const float ACTIONLINE_MOVE_SEC = 0.2f, ACTIONLINE_MOVE_HEIGHT_SEC = 0.15f, ACTIONLINE_TOTAL_SEC = 0.5f;
    /// <summary>
    /// ACTIONLINE_MOVE_HEIGHT is a length, although the group holds durations.
    /// </summary>
    public const float ACTIONLINE_MOVE_HEIGHT = 165, BLINKSPEED = 0.01f, VALUE_SPEED = 1, TYPE_SPEED = 0.025f, FRAME_MOVE_TIME = 0.25f;
    public const float WAIT_FOR_SHOW_TIME = 0.4f, SHOW_ITEM_TIME_TOTAL = 0.2f, GETWEAPON_GLOW_FADE_TIME = 0.5f, SHOW_SPOIL_TIME = 0.85f;

    // Numbers of teams, slots and storage places.
    public const int TEAM_AMOUNT = 6, SLOT_AMOUNT = 5, EQUIP_AMOUNT = 3, ERRAND_AMOUNT = 4, CHEERUPSKILL_AMOUNT = 2, SPA_AMOUNT = 20;
    /// <summary>
    /// Arithmetic on short gives int, so a sum of a base amount and a variable needs a cast before
    /// it fits a short again.
    /// </summary>
    public const short ARMORY_SLOTS_BASE_AMOUNT = 50, ACCESSORY_SLOTS_BASE_AMOUNT = 150;

    // IDs of items and units with special rules.
    public const int STRENGTHEN_MATERIAL_SB_ID = 64;
    public const short REFORM_RESET_ITEM_ID = 1007, ARMORYSLOT_ITEM_ID = 1501, ACCESSORYSLOT_ITEM_ID = 1502;
    /// <summary>
    /// Item IDs are spread over short and int constants and are not in ascending order; check all
    /// of these lines before adding one.
    /// </summary>
    public const int SPA_UNLOCK_SLOT_ITEM_ID = 1001, RECOVER_FATIGUE_ITEM_ID = 1002, SOULDEFUSION_STONE_ITEM_ID = 1009;
    public const int QUICKFORGING_TOOL_ITEM_ID = 1003, BLADE_OIL_ITEM_ID = 1005, SWEEP_TICKET_ITEM_ID = 1101, SIGN_IN_CARD_ITEM_ID = 1201;

    /// <summary>Fatigue points that one spa ticket removes.</summary>
    public const int RECOVER_FATIGUE_POINTS = 100;

    // IDs of shop items that are sold on other screens than the shop.
    public const int PASS_ARTICLE_ID = 11001, SIGN_IN_ARTICLE_ID = 12001;

    /// <summary>
    /// Colors cannot be const, hence static readonly. The suffixes 0, 50 and 100 are morale values;
    /// the last two equal UNYONG_START and UNYONG_MAX. The names use both UNYOUNG and UNYONG, so
    /// search for both spellings.
    /// </summary>
    public static readonly Color UNYOUNG_COLOR_0 = Color.FromBytes(172, 26, 162), UNYOUNG_COLOR_50 = Color.FromBytes(51, 51, 255);
    public static readonly Color UNYOUNG_COLOR_100 = Color.FromBytes(13, 196, 221);
    /// <summary>
    /// The frame colors pass a fourth byte, 128, which is about half of 255.
    /// </summary>
    public static readonly Color UNYONG_FRAME_COLOR_0 = Color.FromBytes(39, 17, 38, 128), UNYONG_FRAME_COLOR_50 = Color.FromBytes(43, 41, 94, 128);
    public static readonly Color UNYONG_FRAME_COLOR_100 = Color.FromBytes(19, 61, 95, 128);
    public static readonly Color CAN_USE_ULTIMATE_COLOR = Color.FromBytes(248, 255, 186);
    /// <summary>
    /// These two take fractions from 0 to 1 instead of bytes: 0.718 * 255 is about 183, so
    /// GRAY_COLOR is close to 183, 183, 183.
    /// </summary>
    public static readonly Color GRAY_COLOR = new(0.718f, 0.718f, 0.718f), LIGHTORANGE_COLOR = new(0.984f, 0.895f, 0.8f);
    public static readonly Color ORANGE_COLOR = Color.FromBytes(251, 158, 57), LIGHTYELLOW_COLOR = Color.FromBytes(255, 242, 204);
    public static readonly Color DARKYELLOW_COLOR = Color.FromBytes(127, 120, 102);
}
