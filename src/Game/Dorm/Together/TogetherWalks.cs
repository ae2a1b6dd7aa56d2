/*
 * Scripts runs through the dorm, each under a name in Ways, using fed pointer input where a player
 * would touch the screen and direct calls to the game's systems elsewhere. TurnTo stocks the gifts
 * and goes up to one character; CarryGift and Give continue from there, while Lift works in the
 * open room. A press made by Draw stays down after it returns, so whoever calls it decides when to
 * release the button.
 */
using System.Numerics;
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.Networking;

namespace Launcher;

sealed class TogetherWalks : RoomWalks
{
    /// <summary>Who likes tea, and what the player can give.</summary>
    const int TeaDrinker = 5, Tea = 3001;
    /// <summary>
    /// TurnTo uses each preset ID as a key, so an ID listed twice would keep only its last
    /// quantity.
    /// </summary>
    static readonly (int Gift, int Quantity)[] gifts = [(Tea, 6), (3010, 2), (3018, 1), (3002, 12), (3006, 3), (3011, 5), (3016, 4), (3019, 1), (3003, 2), (3020, 1)];

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-lift"] = static visitor => Lift(visitor, films: false),
        ["dorm-carried"] = static visitor => Lift(visitor, films: true),
        ["dorm-talk"] = static async visitor =>
        {
            await DormWalks.Enter(visitor, isNight: false);
            foreach (var her in People) Kelto.Core.GetSystem<DormTalkSystem>()!.RandomTalk(her, TalkLineRelationShip.General, TalkLineState.Stand, 5);
            await MainThread.Delay(1);
        },
        ["dorm-close"] = static async visitor =>
        {
            await TurnTo(visitor, 2);
            InputFeed.MovePointer(Hair);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            // The pointer rests while the button is down, which makes this a tap on the hair,
            // unlike the drag in dorm-stroke.
            await MainThread.Delay(0.1);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await MainThread.Delay(0.8);
        },
        ["dorm-visit"] = Visit,
        ["dorm-stroke"] = static async visitor =>
        {
            await TurnTo(visitor, 2);
            await Draw(Hair, Hair + new Vector2(60, 0));
        },
        ["dorm-gift"] = CarryGift,
        ["dorm-gift-amount"] = static async visitor =>
        {
            await CarryGift(visitor);
            // Lets go of the gift that CarryGift still holds, which drops it where the drag ended.
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await visitor.Settle();
        },
        ["dorm-gift-hint"] = static visitor => Give(visitor, static () => Near.hintUI.ActiveSelf),
        ["dorm-gift-thanks"] = static visitor => Give(visitor, static () => Near.returnPresent.ActiveSelf),
        ["dorm-return-gift"] = static visitor => Give(visitor, static () => Rooms.returnPresentUI.IsVisible()),
    };

    static IReadOnlyList<DormCharacter> People => Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();

    static InteractSystem Room => Kelto.Core.GetSystem<InteractSystem>()!;

    static InteractUI Near => Rooms.interactUI.interactUIView;

    /// <summary>
    /// Measured at each read, so read it after TurnTo, once the close view has its layout.
    /// </summary>
    static Vector2 Hair => Near.HeadAreaRect.GetScreenCenter();

    /// <summary>Up to a friend, by her row.</summary>
    static async Task TurnTo(Visitor visitor, int row)
    {
        await DormWalks.Enter(visitor, isNight: false);
        // The negated preset ID is both item ID and key, 3001 becoming -3001, so a repeated run
        // overwrites these entries instead of adding more.
        foreach (var (gift, quantity) in gifts)
            User.ItemNetwork.ItemDict[-gift] = new Item { ID = -gift, PresetID = gift, Quantity = quantity };
        var her = Find(row);
        User.SabrelNetwork.SabrelDict[her.CharacterFlowID].FavorabilityLevel = 2;
        her.OnClick();
        await visitor.Settle();
        await visitor.Settle();
    }

    /// <summary>Goes up to each of them, from a stranger to family, and films how she greets.</summary>
    static async Task Visit(Visitor visitor)
    {
        const string folder = "artifacts/screens/dorm-visit";
        Directory.CreateDirectory(folder);
        await DormWalks.Enter(visitor, isNight: false);
        foreach (var (number, her) in People.Index())
        {
            // Numbers start at 0, so the levels run 0, 1, 2, 3 and the fifth character begins
            // again at 0.
            User.SabrelNetwork.SabrelDict[her.CharacterFlowID].FavorabilityLevel = number % 4;
            her.OnClick();
            // Twenty pictures, 0.4 seconds apart, cover about 8 seconds of each greeting.
            for (var moment = 0; moment < 20; moment++)
            {
                await MainThread.Delay(0.4);
                visitor.SavePicture($"{folder}/{number}-{moment:00}.png");
            }
            Rooms.ReturnToBaseUI();
            await MainThread.Delay(1.5);
        }
    }

    static async Task CarryGift(Visitor visitor)
    {
        await TurnTo(visitor, TeaDrinker);
        await visitor.Tap("ButtonGroup/ButtonPresent");
        // The gift is found by its object name, so the present list must be open by now. On a 1000
        // by 600 screen the drag ends at (420, 300), with the button still down.
        await Draw(Scenes.FindObject("老山參")!.Rect.GetScreenCenter(), Screen.Size * new Vector2(0.42f, 0.5f));
        await MainThread.Delay(0.3);
    }

    /// <summary>Gives somebody what she likes, and waits for her thanks.</summary>
    static async Task Give(Visitor visitor, Func<bool> hasCome)
    {
        await TurnTo(visitor, TeaDrinker);
        await visitor.Tap("ButtonGroup/ButtonPresent");
        Room.IsFirstTimeGive = false;
        // Not awaited, because hasCome has to be checked while the giving is still under way.
        Room.ProcessSendPresentAction(Tea, 1).Forget();
        await MainThread.Until(hasCome, 30);
        await MainThread.Delay(1);
    }

    /// <summary>One of them is carried through the room and put down, and then held over a free seat.</summary>
    /// <param name="films">Saves each moment of it.</param>
    static async Task Lift(Visitor visitor, bool films)
    {
        await DormWalks.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-carried";
        Directory.CreateDirectory(folder);
        // The picture number is shared by all calls of Film below, so the file names run on
        // through both carries.
        var (her, moment) = (Find(2), 0);
        her.SetForeverIdle(true);
        her.SetTransform(new Vector3(-2, 0, -1.25f), -Vector3.UnitZ);
        await Carry(new Vector3(2.2f, 0, -1.5f));
        // Only the first carry is released. The second ends with the button down, which leaves her
        // held over the seat.
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Film(1.5f);
        // Throws if no free point has a first animation whose name starts with "Sit".
        await Carry(Room.interactableList.SelectMany(static piece => piece.InteractPointList).First(static point => !point.inOccupy && point.personalAnim[0].StartsWith("Sit")).Transform.Position);

        async Task Carry(Vector3 place)
        {
            // The press is at her hip, but the way is measured from her own position to the place,
            // so the grip keeps its offset. With the hip at (500, 300), her position at (500, 400)
            // and the place at (700, 420), the pointer ends at (700, 320).
            var (from, way) = (OnScreen(her.CharacterHip.Position), OnScreen(place) - OnScreen(her.Transform.Position));
            // Equal ends keep the pointer still for ten steps of 0.08 seconds, a long press before
            // the drag begins.
            await Draw(from, from, Film);
            await Draw(from, from + way, Film);
            await Film(1);
        }

        async Task Film(float seconds)
        {
            for (var left = seconds; left > 0; left -= 0.1f)
            {
                // Without films only the picture is left out; the waits stay, so both entries keep
                // the same timing.
                if (films) visitor.SavePicture($"{folder}/{moment++:000}.png");
                await MainThread.Delay(Math.Min(left, 0.1f));
            }
        }
    }

    /// <summary>Presses, and draws without letting go.</summary>
    static async Task Draw(Vector2 from, Vector2 to, Func<float, Task>? wait = null)
    {
        InputFeed.MovePointer(from);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // Starting at 1 makes the first move a tenth of the way and the last one land exactly on
        // the end.
        for (var step = 1; step <= 10; step++)
        {
            InputFeed.MovePointer(Vector2.Lerp(from, to, step / 10f));
            await (wait?.Invoke(0.08f) ?? MainThread.Delay(0.02));
        }
    }

    /// <summary>
    /// Throws if nobody with this preset ID is in the room.
    /// </summary>
    static DormCharacter Find(int row) => People.First(one => one.CharacterPresetID == row);

    static Vector2 OnScreen(Vector3 place)
    {
        var seen = Camera.Main!.WorldToScreen(place);
        return new Vector2(seen.X, seen.Y);
    }
}
