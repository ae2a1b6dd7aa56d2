using System.Numerics;
using Engine;
using Kelto.DormScene;

namespace Launcher;

sealed class TogetherWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-lift"] = Carry,
    };

    /// <summary>One of them is carried through the room and put down again, picture by picture.</summary>
    static async Task Carry(Visitor visitor)
    {
        await DormWalks.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-lift";
        Directory.CreateDirectory(folder);
        var her = Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()[1];
        var seen = Camera.Main!.WorldToScreen(her.CharacterHip.Position);
        var (from, moment) = (new Vector2(seen.X, seen.Y), 0);
        InputFeed.MovePointer(from);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await Film(0.6f);
        for (var step = 1; step <= 20; step++)
        {
            InputFeed.MovePointer(Vector2.Lerp(from, Screen.Size * new Vector2(0.62f, 0.33f), step / 20f));
            await Film(0.05f);
        }
        await Film(0.8f);
        visitor.SavePicture("artifacts/screens/dorm-lift.png");
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Film(1.5f);

        async Task Film(float seconds)
        {
            for (var left = seconds; left > 0; left -= 0.1f)
            {
                visitor.SavePicture($"{folder}/{moment++:000}.png");
                await MainThread.Delay(Math.Min(left, 0.1f));
            }
        }
    }
}
