using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Creates the units at the start of a battle: the player's team or a test team against the enemies of the first wave, or the two teams of a match.
/// </summary>
static class Lineup
{
    public static async Task Enter(Fight fight, BattlefieldPreset row, CompletedBSAssetMenu arena)
    {
        if (fight.IsPVP)
        {
            await CreateMatch(fight, arena);
            return;
        }
        await (fight.EnterMode == BattleEnterMode.OffLine ? CreateTestTeam(fight, arena) : CreateTeam(fight, arena));
        await fight.Characters.CreateAllEnemy(row, arena.Enemys);
    }

    static Task CreateTeam(Fight fight, CompletedBSAssetMenu arena)
    {
        var team = User.TeamNetwork.CurrentTeam;
        var unyongs = User.Player.ExploreUnyongs is { Count: > 0 } kept ? kept.ConvertAll(static value => (int)value) : null;
        var units = team.GetMembers().Select(User.SabrelNetwork.SabrelDict.GetValueOrDefault);
        return fight.Characters.CreateAllSabrels([.. units], team.GetAiStrategies(), arena.Sabrels, unyongs, User.AccessoryNetwork.FindEquipped);
    }

    static Task CreateTestTeam(Fight fight, CompletedBSAssetMenu arena)
    {
        var game = GameManager.GetInstance()!;
        var team = (game.OffLineSBPresetIDs ?? []).Select(id => new Sabrel
        {
            PresetID = id, Level = (byte)game.OffLineSBLevel, Hp = 100, WeaponSkillLevel = 1, PassiveSkillLevel = 1, UltimateSkillLevel = 1,
        });
        return fight.Characters.CreateAllSabrels([.. team], [], arena.Sabrels);
    }

    /// <summary>
    /// Creates both teams of a match with full health. Both players see the first team on the left. The battle IDs are the same for both, because the server
    /// uses them to name the units.
    /// </summary>
    static async Task CreateMatch(Fight fight, CompletedBSAssetMenu arena)
    {
        var match = GameManager.GetInstance()!.pvpBattleData;
        var isFirst = match.myTeamIndex != PVPTeamIndex.Team2;
        await Enter([.. match.BattleTeamFriend.GetMembers().Select(User.SabrelNetwork.SabrelDict.GetValueOrDefault)], isFirst, Faction.Sabrel);
        await Enter(match.enemySabrelList, !isFirst, Faction.Monster);

        async Task Enter(IReadOnlyList<Sabrel?> units, bool isLeft, Faction side)
        {
            var positions = isLeft ? arena.Sabrels : arena.Enemys;
            for (var slot = 0; slot < Math.Min(units.Count, positions.Count); slot++)
            {
                if (units[slot] is not { HP: > 0 } record) continue;
                var asset = await new CharacterFactory().LoadCharacterCompleteAsset(Tools.GetCurrentSkinAssetMenuName(record.PresetID, record.Skin[0], isBattle: true));
                var accessories = side == Faction.Monster ? match.enemySBsAccessories.ElementAtOrDefault(slot) : User.AccessoryNetwork.FindEquipped(record);
                var unit = new Character(fight, record, isLeft ? slot : slot + Team.MAX_MEMBER_COUNT, asset, accessories) { Faction = side };
                unit.AttributeSetting(unit.GetMaxHp(), Character.HalfUnyong, default);
                unit.Enter(positions[slot]);
                fight.Characters.Add(unit);
            }
        }
    }
}
