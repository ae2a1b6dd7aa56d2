using System.Numerics;
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.Networking;

namespace Launcher;

sealed class TogetherWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-lift"] = Lift,
        ["dorm-close"] = static async visitor =>
        {
            await TurnTo(visitor, 2);
            await Pat();
            await MainThread.Delay(0.8);
        },
        ["dorm-stroke"] = static async visitor =>
        {
            await TurnTo(visitor, 2);
            var head = DormManager.GetInstance()!.interactUI.interactUIView.HeadAreaRect.MiddleOnScreen();
            InputFeed.MovePointer(head);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await MainThread.Delay(0.2);
            for (var step = 1; step <= 10; step++)
            {
                InputFeed.MovePointer(head + new Vector2(step * 12, 0));
                await MainThread.Delay(0.05);
            }
        },
        ["dorm-gift"] = static async visitor =>
        {
            await TurnTo(visitor, 5);
            await visitor.Tap("ButtonGroup/ButtonPresent");
            await Carry(visitor, "老山參");
        },
        ["dorm-gift-hint"] = static visitor => Give(visitor, static () => DormManager.GetInstance()!.interactUI.interactUIView.hintUI.ActiveSelf),
        ["dorm-gift-thanks"] = static visitor => Give(visitor, static () => DormManager.GetInstance()!.interactUI.interactUIView.returnPresent.ActiveSelf),
        ["dorm-return-gift"] = static visitor => Give(visitor, static () => DormManager.GetInstance()!.returnPresentUI.IsVisible()),
        ["dorm-gift-amount"] = static async visitor =>
        {
            await TurnTo(visitor, 5);
            await visitor.Tap("ButtonGroup/ButtonPresent");
            await Carry(visitor, "老山參");
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await visitor.Settle();
        },
        ["dorm-talk"] = static async visitor =>
        {
            await DormWalks.Enter(visitor, isNight: false);
            foreach (var her in Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters())
                Kelto.Core.GetSystem<DormTalkSystem>()!.RandomTalk(her, TalkLineRelationShip.General, TalkLineState.Stand, 5);
            await MainThread.Delay(1);
        },
    };

    /// <summary>Up to somebody, by her row.</summary>
    static async Task TurnTo(Visitor visitor, int row)
    {
        await DormWalks.Enter(visitor, isNight: false);
        var items = UserNetwork.GetInstance()!.ItemNetwork.ItemDict;
        foreach (var (gift, quantity) in ((int, int)[])[(3001, 6), (3010, 2), (3018, 1), (3002, 12), (3006, 3), (3011, 5), (3016, 4), (3019, 1), (3003, 2), (3020, 1)])
            items[9000 + gift] = new Item { ID = 9000 + gift, PresetID = gift, Quantity = quantity };
        UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict[Her(row).CharacterFlowID].FavorabilityLevel = 2;
        Her(row).OnClick();
        await visitor.Settle();
        await visitor.Settle();
    }

    static async Task Pat()
    {
        var head = DormManager.GetInstance()!.interactUI.interactUIView.HeadAreaRect.MiddleOnScreen();
        InputFeed.MovePointer(head);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await MainThread.Delay(0.1);
        InputFeed.Set(Key.MouseLeft, isDown: false);
    }

    /// <summary>Draws a present off the tray, and holds it beside her.</summary>
    static async Task Carry(Visitor visitor, string name)
    {
        var from = Scenes.FindObject(name)!.Rect.MiddleOnScreen();
        InputFeed.MovePointer(from);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        for (var step = 1; step <= 10; step++)
        {
            InputFeed.MovePointer(Vector2.Lerp(from, Screen.Size * new Vector2(0.42f, 0.5f), step / 10f));
            await MainThread.Delay(0.05);
        }
        await MainThread.Delay(0.3);
    }

    /// <summary>Gives somebody the tea that she likes, and waits for her thanks.</summary>
    static async Task Give(Visitor visitor, Func<bool> hasCome)
    {
        await TurnTo(visitor, 5);
        await visitor.Tap("ButtonGroup/ButtonPresent");
        var room = Kelto.Core.GetSystem<InteractSystem>()!;
        room.IsFirstTimeGive = false;
        room.ProcessSendPresentAction(3001, 1).Forget();
        await MainThread.Until(hasCome, 30);
        await MainThread.Delay(1);
    }

    static DormCharacter Her(int row) => Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters().First(one => one.CharacterPresetID == row);

    /// <summary>One of them is carried through the room and put down, picture by picture, and then held over a free seat.</summary>
    static async Task Lift(Visitor visitor)
    {
        await DormWalks.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-lift";
        Directory.CreateDirectory(folder);
        var (her, moment) = (Her(2), 0);
        foreach (var one in Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()) one.SetForeverIdle(one == her);
        her.SetTransform(new Vector3(-2, 0, -1.25f), -Vector3.UnitZ);
        await Carry(new Vector3(2.2f, 0, -1.5f));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Film(1.5f);
        var room = Kelto.Core.GetSystem<InteractSystem>()!;
        await Carry(room.interactableList.SelectMany(static piece => piece.InteractPointList).First(static point => !point.inOccupy && point.personalAnim[0].StartsWith("Sit")).Transform.Position);

        async Task Carry(Vector3 place)
        {
            var (from, feet) = (OnScreen(her.CharacterHip.Position), OnScreen(her.Transform.Position));
            InputFeed.MovePointer(from);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await Film(0.4f);
            for (var step = 1; step <= 20; step++)
            {
                InputFeed.MovePointer(from + (OnScreen(place) - feet) * step / 20);
                await Film(0.05f);
            }
            await Film(1);
        }

        async Task Film(float seconds)
        {
            for (var left = seconds; left > 0; left -= 0.1f)
            {
                visitor.SavePicture($"{folder}/{moment++:000}.png");
                await MainThread.Delay(Math.Min(left, 0.1f));
            }
        }
    }

    static Vector2 OnScreen(Vector3 place)
    {
        var seen = Camera.Main!.WorldToScreen(place);
        return new Vector2(seen.X, seen.Y);
    }
}
