using System.ComponentModel;

namespace Kelto;

/// <summary>
/// Points on a character's body to which effects and weapons can be attached. The description of each value is the name of the object at this point in the
/// model.
/// </summary>
public enum BodyParts
{
    [Description("loc_E_Blood")] Hp,
    [Description("loc_E_Head")] Head,
    [Description("loc_E_Body")] Hip,
    [Description("loc_E_Hand_L")] LeftHand,
    [Description("loc_E_Hand_R")] RightHand,
    [Description("loc_E_Foot_L")] LeftFoot,
    [Description("loc_E_Foot_R")] RightFoot,
    [Description("loc_E_Bottom")] Bottom,
    [Description("pos_Weapon_L")] LeftWeapon,
    [Description("pos_Weapon_R")] RightWeapon,
}
