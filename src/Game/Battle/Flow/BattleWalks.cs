/*
 * Maps names to scripted visits that bring the game to a certain point of a battle. Each of them
 * goes through ToBattle, which starts a stage and waits for a battle state. Some then go on from
 * there: they drag the pointer to a landing position, or let the battle play automatically up to
 * its result page.
 */
using System.Numerics;
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class BattleWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["battle"] = visitor => ToBattle<TalkState>(visitor),
        ["battle-target"] = visitor => ToBattle<ClickEnemyBattleState>(visitor),
        ["battle-landing"] = async visitor =>
        {
            await ToBattle<ClickEnemyBattleState>(visitor);
            var (view, fight) = (Kelto.Core.GetSystem<BattleCameraSystem>()!.MainCamera, BattleManager.GetInstance()!.Fight);
            var foe = fight.Characters.EnemyAliveList[0];
            Press(foe.Position + foe.ColliderCenter);
            // Gives the battle time to take the foe as its target, because the landing state
            // follows only once a target is selected.
            await MainThread.Delay(0.2);
            // The mouse button is still down from the first press, so this call drags the pointer.
            Press(foe.Position + new Vector3(1.2f, 0, -1.4f));
            await MainThread.Delay(0.5);

            void Press(Vector3 place)
            {
                var pixel = view.WorldToScreen(place);
                InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
                InputFeed.Set(Key.MouseLeft, isDown: true);
            }
        },
        ["battle-end"] = ToEnd,
        ["battle-data"] = async visitor =>
        {
            await ToEnd(visitor);
            await visitor.Tap("Tabs/Data");
        },
    };

    static async Task ToEnd(Visitor visitor)
    {
        await ToBattle<ClickEnemyBattleState>(visitor);
        BattleManager.GetInstance()!.ToggleAutoBattle();
        await MainThread.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        await visitor.Settle();
        await MainThread.Delay(2.5);
    }

    /// <summary>Goes into a stage's battle and waits until it has come to a state.</summary>
    static async Task ToBattle<T>(Visitor visitor, int stage = 102) where T : IBattleState
    {
        await InGame(visitor);
        var (game, user) = (GameManager.GetInstance()!, UserNetwork.GetInstance()!);
        await user.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await user.StageNetwork.StageBattleStart(stage, user.TeamNetwork.CurrentTeamIndex);
        // Set before the scene opens, because InitSystem creates the Fight with the seed.
        game.battleData.Seed = 7;
        game.battleData.Begin(StagePreset.Instance.DictID[stage]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        // Polls the current state, so T should be one that lasts: several states can pass within a
        // single frame.
        await MainThread.Until(static () => BattleManager.GetInstance()?.currentState is T);
        await MainThread.Delay(1);
    }
}
