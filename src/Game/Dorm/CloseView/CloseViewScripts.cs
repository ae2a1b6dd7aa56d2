using System.Numerics;
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.Networking;

namespace Launcher;

sealed class CloseViewScripts : UiScripts
{
    /// <summary>Preset ID of a character that likes <see cref="Tea"/>.</summary>
    const int TeaDrinker = 5;

    /// <summary>Preset ID of the gift "tea".</summary>
    const int Tea = 3001;

    /// <summary>Preset IDs and quantities of the gifts that the player owns.</summary>
    static readonly (int Gift, int Quantity)[] gifts = [(Tea, 6), (3010, 2), (3018, 1), (3002, 12), (3006, 3), (3011, 5), (3016, 4), (3019, 1), (3003, 2), (3020, 1)];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["dorm-lift"] = static visitor => CarryCharacter(visitor, savesPictures: false),
        ["dorm-carried"] = static visitor => CarryCharacter(visitor, savesPictures: true),
        ["dorm-talk"] = static async visitor =>
        {
            await DormScripts.Enter(visitor, isNight: false);
            foreach (var character in People) Kelto.Core.GetSystem<DormTalkSystem>()!.RandomTalk(character, TalkLineRelationShip.General, TalkLineState.Stand, 5);
            await MainThread.Delay(1);
        },
        ["dorm-close"] = static async visitor =>
        {
            await TurnTo(visitor, 2);
            InputFeed.MovePointer(Hair);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await MainThread.Delay(0.1);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await MainThread.Delay(0.8);
        },
        ["dorm-visit"] = Visit,
        ["dorm-stroke"] = static async visitor =>
        {
            await TurnTo(visitor, 2);
            await DragPointer(Hair, Hair + new Vector2(60, 0));
        },
        ["dorm-gift"] = CarryGift,
        ["dorm-gift-amount"] = static async visitor =>
        {
            await CarryGift(visitor);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await visitor.WaitUntilLoaded();
        },
        ["dorm-gift-hint"] = static visitor => GiveGift(visitor, static () => CloseView.hintUI.ActiveSelf),
        ["dorm-gift-thanks"] = static visitor => GiveGift(visitor, static () => CloseView.returnPresent.ActiveSelf),
        ["dorm-return-gift"] = static visitor => GiveGift(visitor, static () => Rooms.returnPresentUI.IsVisible()),
    };

    static IReadOnlyList<DormCharacter> People => Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();

    static InteractSystem Room => Kelto.Core.GetSystem<InteractSystem>()!;

    static InteractUI CloseView => Rooms.interactUI.interactUIView;

    static Vector2 Hair => CloseView.HeadAreaRect.GetScreenCenter();

    /// <summary>Opens the close view of a character.</summary>
    /// <param name="row">Preset ID of the character.</param>
    static async Task TurnTo(Visitor visitor, int row)
    {
        await DormScripts.Enter(visitor, isNight: false);
        foreach (var (gift, quantity) in gifts)
            User.ItemNetwork.ItemDict[-gift] = new Item { ID = -gift, PresetID = gift, Quantity = quantity };
        var character = Find(row);
        User.SabrelNetwork.SabrelDict[character.CharacterFlowID].FavorabilityLevel = 2;
        character.OnClick();
        await visitor.WaitUntilLoaded();
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Opens the close view of each resident, with a different friendship level, and saves pictures of the greeting.</summary>
    static async Task Visit(Visitor visitor)
    {
        const string folder = "artifacts/screens/dorm-visit";
        Directory.CreateDirectory(folder);
        await DormScripts.Enter(visitor, isNight: false);
        foreach (var (number, character) in People.Index())
        {
            User.SabrelNetwork.SabrelDict[character.CharacterFlowID].FavorabilityLevel = number % 4;
            character.OnClick();
            for (var picture = 0; picture < 20; picture++)
            {
                await MainThread.Delay(0.4);
                visitor.SavePicture($"{folder}/{number}-{picture:00}.png");
            }
            Rooms.ReturnToBaseUI();
            await MainThread.Delay(1.5);
        }
    }

    static async Task CarryGift(Visitor visitor)
    {
        await TurnTo(visitor, TeaDrinker);
        await visitor.Tap("ButtonGroup/ButtonPresent");
        await DragPointer(Scenes.FindObject("老山參")!.Rect.GetScreenCenter(), Screen.Size * new Vector2(0.42f, 0.5f));
        await MainThread.Delay(0.3);
    }

    /// <summary>Gives a character a gift that it likes, and waits for the reaction.</summary>
    /// <param name="hasReacted">Returns true when the reaction has come.</param>
    static async Task GiveGift(Visitor visitor, Func<bool> hasReacted)
    {
        await TurnTo(visitor, TeaDrinker);
        await visitor.Tap("ButtonGroup/ButtonPresent");
        Room.IsFirstTimeGive = false;
        Room.ProcessSendPresentAction(Tea, 1).Forget();
        await MainThread.Until(hasReacted, 30);
        await MainThread.Delay(1);
    }

    /// <summary>Carries a character through the room, puts it down, and then holds it above a free seat.</summary>
    /// <param name="savesPictures">True to save a picture every 0.1 seconds.</param>
    static async Task CarryCharacter(Visitor visitor, bool savesPictures)
    {
        await DormScripts.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-carried";
        Directory.CreateDirectory(folder);
        var (character, picture) = (Find(2), 0);
        character.SetForeverIdle(true);
        character.SetTransform(new Vector3(-2, 0, -1.25f), -Vector3.UnitZ);
        await Carry(new Vector3(2.2f, 0, -1.5f));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await SavePictures(1.5f);
        await Carry(Room.interactableList.SelectMany(static furniture => furniture.InteractPointList).First(static point => !point.inOccupy
            && point.personalAnim[0].StartsWith("Sit")).Transform.Position);

        async Task Carry(Vector3 position)
        {
            var (start, movement) = (OnScreen(character.CharacterHip.Position), OnScreen(position) - OnScreen(character.Transform.Position));
            await DragPointer(start, start, SavePictures);
            await DragPointer(start, start + movement, SavePictures);
            await SavePictures(1);
        }

        async Task SavePictures(float seconds)
        {
            for (var remaining = seconds; remaining > 0; remaining -= 0.1f)
            {
                if (savesPictures) visitor.SavePicture($"{folder}/{picture++:000}.png");
                await MainThread.Delay(Math.Min(remaining, 0.1f));
            }
        }
    }

    /// <summary>Presses the pointer and drags it, without releasing it.</summary>
    /// <param name="start">Start of the movement, in pixels.</param>
    /// <param name="end">End of the movement, in pixels.</param>
    /// <param name="wait">Runs between the steps of the movement, and receives the time to wait, in seconds. Null for a short delay.</param>
    static async Task DragPointer(Vector2 start, Vector2 end, Func<float, Task>? wait = null)
    {
        InputFeed.MovePointer(start);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        for (var step = 1; step <= 10; step++)
        {
            InputFeed.MovePointer(Vector2.Lerp(start, end, step / 10f));
            await (wait?.Invoke(0.08f) ?? MainThread.Delay(0.02));
        }
    }

    static DormCharacter Find(int row) => People.First(resident => resident.CharacterPresetID == row);

    static Vector2 OnScreen(Vector3 position)
    {
        var pixel = Camera.Main!.WorldToScreen(position);
        return new Vector2(pixel.X, pixel.Y);
    }
}
