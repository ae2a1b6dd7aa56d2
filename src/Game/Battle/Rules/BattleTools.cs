using Kelto.BattleScene;

namespace Kelto;

/// <summary>Calculations that the game logic and the animations share.</summary>
public static class BattleTools
{
    extension(Tools)
    {
        /// <summary>
        /// Returns the combat value of a unit: one number for its strength, calculated from its attributes. A wounded unit has a lower value.
        /// </summary>
        public static int GetCombatValue(Character character)
            => Tools.GetCombatValue(character.Attr.Atk, character.Attr.Cri, character.Attr.Blc, character.Attr.Weight, character.GetHp(), character.Attr.Def,
                character.Faction == Faction.Sabrel ? $"{character.WeaponType}" : "");

        /// <summary>
        /// Returns <c>Counter</c> if the attacker's element is stronger than the target's, <c>IsCountered</c> if it is weaker, and otherwise <c>None</c>. Metal
        /// is stronger than wood, wood than earth, earth than water, water than fire, and fire than metal.
        /// </summary>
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

        /// <summary>Returns a random number near a value, from a normal distribution.</summary>
        /// <param name="balance">With 0, the standard deviation is 20 % of the value. With 1, the result is always the value itself.</param>
        public static float GetBalance(float value, float balance)
        {
            return Dice.Vary(value, balance, DrawAboveZero(), DrawAboveZero());

            static float DrawAboveZero()
            {
                while (true)
                    if (GetRandom(0f, 1f) is > 0 and var drawn) return drawn;
            }
        }

        /// <summary>Returns a random number between the two limits, both included.</summary>
        public static float GetRandom(float min, float max)
        {
            RandomizeSeed();
            return Chance.Between(min, max);
        }

        /// <summary>Returns a random number from <paramref name="min"/> up to, but without, <paramref name="max"/>.</summary>
        public static int GetRandom(int min, int max)
        {
            RandomizeSeed();
            return Chance.Between(min, max);
        }

        /// <summary>
        /// Returns whether all hits of this turn on the unit have missed. Also true if nobody has attacked the unit; false if there is no unit.
        /// </summary>
        public static bool DamageIsMiss(Character? underer) => FindDamages(underer)?.TrueForAll(damage => damage.isMiss) ?? false;

        /// <summary>
        /// Returns whether all hits of this turn on the unit are critical. Also true if nobody has attacked the unit; false if there is no unit.
        /// </summary>
        public static bool DamageIsCri(Character? underer) => FindDamages(underer)?.TrueForAll(damage => damage.isCri) ?? false;

        /// <summary>
        /// Returns the height of a terrain object, in world units. The object's layer defines it: "MovableObject1" is 1 high, for example. The result is 0 for
        /// all layers without terrain objects.
        /// </summary>
        public static float GetHDOHeight(int layer) => Layers.Name(layer) switch
        {
            "MovableObject1" => 1,
            "MovableObject2" => 2,
            _ => 0,
        };

        /// <summary>Moves an object up or down.</summary>
        /// <param name="height">Distance in world units; negative to move down.</param>
        /// <param name="duration">Duration of the movement, in seconds.</param>
        public static void MoveVertical(Transform transform, float height, float duration, Action? onComplete = null)
            => Tools.MoveBy(transform, Vector3.UnitY * height, duration, onComplete);

        /// <summary>Moves an object by an offset in the given time. If several moves run at the same time, their offsets add up.</summary>
        /// <param name="duration">Duration of the movement, in seconds.</param>
        public static void MoveBy(Transform transform, Vector3 offset, float duration, Action? onComplete = null)
        {
            var moved = 0f;
            Tweens.Value(0, 1, duration, Move).For(transform).Then(() => onComplete?.Invoke());

            void Move(float fraction)
            {
                transform.Position += offset * (fraction - moved);
                moved = fraction;
            }
        }

        /// <summary>Returns the horizontal direction from one unit to another.</summary>
        public static Vector3 GetCharacterForwardHorizon(Character from, Character to)
            => Tools.GetDirectionHorizon(from.Position, to.Position);

        /// <summary>
        /// Returns whether the unit <paramref name="nowActionCharacter"/> would overlap another unit if it stood at this point. Ignores
        /// <paramref name="removeCharacter"/> and all units at another height. The result is false if one of the two given units is null.
        /// </summary>
        public static bool CheckOverLap2(Character? nowActionCharacter, Vector3 point, Character? removeCharacter)
        {
            if (nowActionCharacter is null || removeCharacter is null) return false;
            var radius = nowActionCharacter.ColliderRadius;
            return nowActionCharacter.Fight.Characters.GetAllCharacter().Exists(other
                => other.BattleID != nowActionCharacter.BattleID && other.BattleID != removeCharacter.BattleID
                    && (int)other.Position.Y == (int)point.Y && Vector3.Distance(point, other.Position) < other.ColliderRadius + radius);
        }
    }

    // Gives a random seed to the shared random numbers. An animation may have set a fixed seed, which must not decide a result of the battle.
    static void RandomizeSeed() => Chance.Seed(Guid.NewGuid().GetHashCode());

    static List<DamageTemp>? FindDamages(Character? underer)
        => underer?.Fight.Rules.FindDamages(underer.BattleID);
}
