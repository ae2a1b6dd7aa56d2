using Kelto.BattleScene;

namespace Kelto;

/// <summary>What rules and pictures of a battle ask in the same words.</summary>
public static class BattleTools
{
    extension(Tools)
    {
        /// <summary>How strong a fighter still is; it falls with her health.</summary>
        public static int GetCombatValue(Character character)
            => Tools.GetCombatValue(character.Attr.Atk, character.Attr.Cri, character.Attr.Blc, character.Attr.Weight, character.GetHp(), character.Attr.Def,
                character.Faction == Faction.Sabrel ? $"{character.WeaponType}" : "");

        /// <summary>Metal overcomes wood, wood earth, earth water, water fire, and fire metal.</summary>
        public static FiveElementConflict IsFiveElementCounter(FiveElements attack, FiveElements defender)
        {
            if (attack == FiveElements.Null || defender == FiveElements.Null) return FiveElementConflict.None;
            return (attack - defender) switch
            {
                -1 or 4 => FiveElementConflict.Counter,
                1 or -4 => FiveElementConflict.IsCountered,
                _ => FiveElementConflict.None,
            };
        }

        /// <inheritdoc cref="Dice.Vary(float, float)"/>
        public static float GetBalance(float value, float balance)
        {
            return Dice.Vary(value, balance, DrawAboveZero(), DrawAboveZero());

            static float DrawAboveZero()
            {
                while (true)
                    if (GetRandom(0f, 1f) is > 0 and var drawn) return drawn;
            }
        }

        /// <summary>Both ends included.</summary>
        public static float GetRandom(float min, float max)
        {
            ForgetSeed();
            return Chance.Between(min, max);
        }

        /// <summary>The upper end excluded.</summary>
        public static int GetRandom(int min, int max)
        {
            ForgetSeed();
            return Chance.Between(min, max);
        }

        /// <summary>Whether no hit of the action finds its target.</summary>
        public static bool DamageIsMiss(Character? underer) => FindDamages(underer)?.TrueForAll(damage => damage.isMiss) ?? false;

        /// <summary>Whether every hit of the action on a target is critical.</summary>
        public static bool DamageIsCri(Character? underer) => FindDamages(underer)?.TrueForAll(damage => damage.isCri) ?? false;

        /// <summary>How high one stands on what is of a layer.</summary>
        public static float GetHDOHeight(int layer) => Layers.Name(layer) switch
        {
            "MovableObject1" => 1,
            "MovableObject2" => 2,
            _ => 0,
        };

        /// <summary>Raises something, or lowers it.</summary>
        public static void MoveVertical(Transform transform, float height, float duration, Action? onComplete = null)
            => Tools.MoveBy(transform, Vector3.UnitY * height, duration, onComplete);

        /// <summary>Moves that overlap add up.</summary>
        public static void MoveBy(Transform transform, Vector3 way, float duration, Action? onComplete = null)
        {
            var moved = 0f;
            Tweens.Value(0, 1, duration, Move).For(transform).Then(() => onComplete?.Invoke());

            void Move(float share)
            {
                transform.Position += way * (share - moved);
                moved = share;
            }
        }

        /// <summary>The way on the floor from one fighter to another, as they would stand.</summary>
        public static Vector3 GetCharacterForwardHorizon(Character from, Character to)
            => Tools.GetDirectionHorizon(from.Position, to.Position);

        /// <summary>Whether the one whose turn it is would stand in somebody's way, on the same level as that one. Two fighters do not count.</summary>
        public static bool CheckOverLap2(Character? nowActionCharacter, Vector3 point, Character? removeCharacter)
        {
            if (nowActionCharacter is null || removeCharacter is null) return false;
            var radius = nowActionCharacter.ColliderRadius;
            return nowActionCharacter.Fight.Characters.GetAllCharacter().Exists(other
                => other.BattleID != nowActionCharacter.BattleID && other.BattleID != removeCharacter.BattleID
                    && (int)other.Position.Y == (int)point.Y && Vector3.Distance(point, other.Position) < other.ColliderRadius + radius);
        }
    }

    // Whoever seeds the shared source for a picture must not decide a battle with it.
    static void ForgetSeed() => Chance.Seed(Guid.NewGuid().GetHashCode());

    static List<DamageTemp>? FindDamages(Character? underer)
        => underer?.Fight.Rules.FindDamages(underer.BattleID);
}
