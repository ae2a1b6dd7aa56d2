using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Ready-made movements and effects of what is seen of somebody. Only <c>MoveBack</c> also changes where she stands.</summary>
public static class ActionTools
{
    const float Gravity = 9.8f, EffectSeconds = 5, FacingDegrees = 1;

    extension(Tools)
    {
        /// <summary>How many points of a route to go on by in this frame, to be at its end when the time is over.</summary>
        public static float DeltaI(int totalPoint, int nowPoint, float remainTime)
            => remainTime > 0 && (totalPoint - nowPoint) / remainTime * Clock.Delta is > 0 and var step ? step : totalPoint;

        /// <summary>The same in whole points, less the one at which she is.</summary>
        public static int PointAddWithAnimation(int pointCount, int nowCount, float animationTime)
            => (int)((pointCount - nowCount) / animationTime * Clock.Delta - 1);

        /// <summary>Throws somebody up, who comes down where she stood, as high as whose turn it is.</summary>
        public static IEnumerator MoveUp(Character nowActionCharacter, Character character, float height, float duration)
            => Tools.MoveUpMove(nowActionCharacter, character, character.Position with { Y = nowActionCharacter.Position.Y }, height, duration);

        /// <summary>Throws somebody up, who comes down elsewhere.</summary>
        public static IEnumerator MoveUpMove(Character nowActionCharacter, Character character, Vector3 endPos, float height, float time)
        {
            if (character.model is not { } model) yield break;
            yield return Pose(model, "CounterFall01_00");
            model.SetTrigger("CounterFall01_01");
            var (start, isFalling) = (model.Transform.Position, false);
            for (var passed = 0f; passed < time; passed += Clock.Delta)
            {
                var place = PredictivePath.Parabola(start, endPos, height, passed / time);
                if (!isFalling && place.Y < model.Transform.Position.Y)
                {
                    isFalling = true;
                    model.SetTrigger("CounterFall01_02");
                }
                model.Transform.Position = place;
                yield return null;
            }
            model.Transform.Position = endPos;
        }

        /// <summary>Throws somebody back, as far as there is room, and into the air before if that takes time.</summary>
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

        /// <summary>Lets something fall to a height.</summary>
        public static IEnumerator GravityMove(Transform characterTrans, float minYDis)
        {
            for (var speed = 0f; characterTrans.Position.Y > minYDis;)
            {
                speed += Gravity * Clock.Delta;
                characterTrans.Position = characterTrans.Position with { Y = MathF.Max(minYDis, characterTrans.Position.Y - (speed - Gravity * Clock.Delta / 2) * Clock.Delta) };
                yield return null;
            }
        }

        /// <summary>Takes somebody to a place while she goes through a movement.</summary>
        public static IEnumerator _AnimationDoMovePosition(Character character, string animationName, Vector3 targetPostion)
            => Tools._AnimationDoMovePosition(character.model?.RootTransform.Object, animationName, targetPostion, character.model?.Transform);

        /// <inheritdoc cref="_AnimationDoMovePosition(Character, string, Vector3)"/>
        /// <param name="moved">What is taken there, if not the object that has the movement.</param>
        public static IEnumerator _AnimationDoMovePosition(SceneObject? characterObj, string animatorStateName, Vector3 targetPosition, Transform? moved = null)
        {
            if (characterObj == null) Log.Warning("[ _AnimationDoMovePostion ] 代入的characterObj為空值.");
            if (characterObj.OrNull()?.Get<Animator>() is not { } animator) yield break;
            animator.Play(animatorStateName);
            yield return Move(moved ?? characterObj!.Transform, targetPosition, animator.LengthOf(animatorStateName));
        }

        /// <summary>Turns somebody to another, quickly at first.</summary>
        public static IEnumerator _Character1FowardToCharacter2(Character from, Character to, float speed)
        {
            for (var way = Tools.GetCharacterForwardHorizon(from, to); Angles.Measure(from.Forward, way) > FacingDegrees;)
            {
                from.Rotation = Quaternion.Slerp(from.Rotation, Angles.Looking(way), MathF.Min(speed * Clock.Delta, 1));
                yield return null;
            }
        }

        /// <summary>Raises somebody and puts her down again.</summary>
        public static void MoveUpAndDrop(Character character, float height, float duration)
        {
            if (character.model is { Transform: var seen })
                Tools.MoveVertical(seen, height, duration / 2, () => Tools.MoveVertical(seen, -height, duration / 2));
        }

        /// <summary>Plays an effect at a part of somebody.</summary>
        /// <param name="isOneShot">Whether it ends by itself.</param>
        /// <param name="isFollowed">Whether it goes along with her.</param>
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
        yield return Wait.Seconds(model.Animator?.LengthOf(state) ?? 0);
    }

    static IEnumerator Move(Transform seen, Vector3 place, float seconds)
    {
        var start = seen.Position;
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            seen.Position = Vector3.Lerp(start, place, time / seconds);
            yield return null;
        }
        seen.Position = place;
    }
}
