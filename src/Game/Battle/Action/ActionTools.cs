using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Animations and effects that move a unit's model. Only <c>MoveBack</c> also changes the unit's position in the game logic.</summary>
public static class ActionTools
{
    const float Gravity = 9.8f, EffectSeconds = 5, FacingDegrees = 1;

    extension(Tools)
    {
        /// <summary>
        /// The path of a unit is a list of points. Returns how many points the unit must advance in this frame to reach the end of the path in time.
        /// </summary>
        /// <param name="totalPoint">Number of points in the path.</param>
        /// <param name="nowPoint">Index of the current point.</param>
        /// <param name="remainTime">Remaining time in seconds.</param>
        public static float DeltaI(int totalPoint, int nowPoint, float remainTime)
            => remainTime > 0 && (totalPoint - nowPoint) / remainTime * Clock.Delta is > 0 and var step ? step : totalPoint;

        /// <summary>
        /// The path of a unit is a list of points. Returns how many points the unit must advance in this frame to reach the end of the path in time. The result
        /// is rounded down and reduced by one, so the unit arrives a little late instead of too early.
        /// </summary>
        /// <param name="pointCount">Number of points in the path.</param>
        /// <param name="nowCount">Index of the current point.</param>
        /// <param name="animationTime">Remaining time in seconds.</param>
        public static int PointAddWithAnimation(int pointCount, int nowCount, float animationTime)
            => (int)((pointCount - nowCount) / animationTime * Clock.Delta - 1);

        /// <summary>Throws a unit into the air. It lands at the same place. The height of its landing point is that of the unit whose turn it is.</summary>
        /// <param name="height">Height of the flight, in world units.</param>
        /// <param name="duration">Duration of the flight, in seconds.</param>
        public static IEnumerator MoveUp(Character nowActionCharacter, Character character, float height, float duration)
            => Tools.MoveUpMove(nowActionCharacter, character, character.Position with { Y = nowActionCharacter.Position.Y }, height, duration);

        /// <summary>Throws a unit into the air. It lands at <paramref name="endPos"/>.</summary>
        /// <param name="height">Height of the flight, in world units.</param>
        /// <param name="time">Duration of the flight, in seconds.</param>
        public static IEnumerator MoveUpMove(Character nowActionCharacter, Character character, Vector3 endPos, float height, float time)
        {
            if (character.model is not { } model) yield break;
            yield return Pose(model, "CounterFall01_00");
            model.SetTrigger("CounterFall01_01");
            var (start, isFalling) = (model.Transform.Position, false);
            for (var passed = 0f; passed < time; passed += Clock.Delta)
            {
                var position = PredictivePath.Parabola(start, endPos, height, passed / time);
                if (!isFalling && position.Y < model.Transform.Position.Y)
                {
                    isFalling = true;
                    model.SetTrigger("CounterFall01_02");
                }
                model.Transform.Position = position;
                yield return null;
            }
            model.Transform.Position = endPos;
        }

        /// <summary>Throws a unit into the air and then knocks it back. The knockback is shorter if an obstacle is in the way.</summary>
        /// <param name="height">Height of the flight, in world units.</param>
        /// <param name="time">Duration of the flight, in seconds; 0 for no flight.</param>
        /// <param name="length">Distance of the knockback, in world units.</param>
        /// <param name="duration">Duration of the knockback, in seconds; 0 for no knockback.</param>
        public static IEnumerator MoveBack(Character nowActionCharacter, Character character, float height, float time, float length, float duration)
        {
            if (character.model is not { } model) yield break;
            if (time != 0) yield return Tools.MoveUp(nowActionCharacter, character, height, time);
            if (duration == 0) yield break;
            var start = character.Position;
            KnockBack.MoveBack(nowActionCharacter, character, length);
            if (Tools.GetDirectionHorizon(character.Position, start) is var back && back != Vector3.Zero) character.Forward = back;
            model.PlayAnimation("CounterFall01_03");
            yield return Move(model.Transform, character.Position, duration);
            yield return Pose(model, "CounterFall01_04");
            character.Appearance.Movement?.SetStandType(character, character.Position, false);
        }

        /// <summary>Lets an object fall down until it has reached the given height.</summary>
        /// <param name="minYDis">Height at which the fall ends, in world units.</param>
        public static IEnumerator GravityMove(Transform characterTrans, float minYDis)
        {
            for (var speed = 0f; characterTrans.Position.Y > minYDis;)
            {
                speed += Gravity * Clock.Delta;
                characterTrans.Position = characterTrans.Position with { Y = MathF.Max(minYDis, characterTrans.Position.Y - (speed - Gravity * Clock.Delta / 2) * Clock.Delta) };
                yield return null;
            }
        }

        /// <summary>Moves a unit to a position while an animation plays. The movement takes as long as the animation.</summary>
        public static IEnumerator _AnimationDoMovePosition(Character character, string animationName, Vector3 targetPostion)
            => Tools._AnimationDoMovePosition(character.model?.RootTransform.Object, animationName, targetPostion, character.model?.Transform);

        /// <summary>Moves an object to a position while it plays an animation. The movement takes as long as the animation.</summary>
        /// <param name="characterObj">The object with the animator.</param>
        /// <param name="moved">The object to move; null to move the object with the animator.</param>
        public static IEnumerator _AnimationDoMovePosition(SceneObject? characterObj, string animatorStateName, Vector3 targetPosition, Transform? moved = null)
        {
            if (!characterObj.Exists()) Log.Warning("[ _AnimationDoMovePostion ] 代入的characterObj為空值.");
            if (characterObj.OrNull()?.Get<Animator>() is not { } animator) yield break;
            animator.Play(animatorStateName);
            yield return Move(moved ?? characterObj!.Transform, targetPosition, animator.GetLength(animatorStateName));
        }

        /// <summary>Turns a unit toward another unit. The turn is fast at first and then slows down.</summary>
        /// <param name="speed">Speed of the turn, per second. With 2, the unit turns at first by twice the remaining angle per second.</param>
        public static IEnumerator _Character1FowardToCharacter2(Character from, Character to, float speed)
        {
            for (var direction = Tools.GetCharacterForwardHorizon(from, to); Angles.AngleBetween(from.Forward, direction) > FacingDegrees;)
            {
                from.Rotation = Quaternion.Slerp(from.Rotation, Angles.LookRotation(direction), MathF.Min(speed * Clock.Delta, 1));
                yield return null;
            }
        }

        /// <summary>Moves a unit's model up and down again.</summary>
        /// <param name="height">Height in world units.</param>
        /// <param name="duration">Duration of both movements together, in seconds.</param>
        public static void MoveUpAndDrop(Character character, float height, float duration)
        {
            if (character.model is { Transform: var seen })
                Tools.MoveVertical(seen, height, duration / 2, () => Tools.MoveVertical(seen, -height, duration / 2));
        }

        /// <summary>Plays an effect at a body part. Returns null if there is no such effect.</summary>
        /// <param name="isOneShot">True to remove the effect after a few seconds.</param>
        /// <param name="isFollowed">True if the effect moves with the unit.</param>
        public static SceneObject? CreatePooledEffectOnCharacter(Character? character, string effect, BodyParts point, bool isOneShot, bool isFollowed)
        {
            if (effect == "" || ObjectPooling.CreateParticle(effect) is not { } made) return null;
            if (isOneShot) Tools.SetParticleLiftTime(made, EffectSeconds);
            character?.model?.SetEffectTransform(point, made.Transform, isFollowed);
            return made;
        }
    }

    public static AttackMotionStateMachineBehaviour? GetAttackMotionBehaviour(this Animator anim, string stateName)
        => anim.GetBehaviours<AttackMotionStateMachineBehaviour>().FirstOrDefault(behaviour => behaviour.stateName == stateName);

    static IEnumerator Pose(CharacterModel model, string state)
    {
        model.PlayAnimation(state);
        yield return Wait.Seconds(model.Animator?.GetLength(state) ?? 0);
    }

    static IEnumerator Move(Transform seen, Vector3 position, float seconds)
    {
        var start = seen.Position;
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            seen.Position = Vector3.Lerp(start, position, time / seconds);
            yield return null;
        }
        seen.Position = position;
    }
}
