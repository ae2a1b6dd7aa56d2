/*
 * Measures how fast the unit list opens and scrolls with 300 additional units, and prints times
 * and allocated bytes without asserting any limit. Each of the two rounds opens the armory, runs
 * three passes of 200 frames and returns to the main screen.
 */
using System.Diagnostics;
using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.Tests;

public class StorageSpeedTests
{
    [Fact]
    public void Measure() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var units = UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict;
        // Spreads the units over presets 1 to 12 and levels 1 to 80. For i = 85, the ID is 1085,
        // the preset 2 and the level 6.
        for (var i = 0; i < 300; i++) units[1000 + i] = new Sabrel { ID = 1000 + i, PresetID = i % 12 + 1, Level = i % 80 + 1, Hp = 100, Fatigue = i * 4, AccessoryArray = new long[3] };
        var list = MainManager.GetInstance()!.characterListUIControl!;
        for (var round = 0; round < 2; round++)
        {
            var watch = Stopwatch.StartNew();
            ButtonFunctionTools.OpenArmoryUI();
            var t1 = watch.Elapsed.TotalMilliseconds;
            await game.Frames(1);
            var t2 = watch.Elapsed.TotalMilliseconds;
            await game.Frames(1);
            // The three times are cumulative, since one stopwatch runs through the opening and
            // both frames.
            Console.WriteLine($"open {t1:0.0} ms, with the next frame {t2:0.0}, then {watch.Elapsed.TotalMilliseconds:0.0} {list.characterListView.slotDict.Count}");
            await game.Frames(10);
            var scroll = list.characterListView.m_scrollRect;
            for (var pass = 0; pass < 3; pass++)
            {
                double most = 0, sum = 0; long bytes = 0, mostBytes = 0;
                for (var i = 0; i < 200; i++)
                {
                    // Pass 0 does not scroll and gives the baseline for the two scrolling passes.
                    if (pass > 0) scroll.OnScroll(new PointerEvent { Wheel = new(0, -0.5f) });
                    var before = GC.GetAllocatedBytesForCurrentThread();
                    var start = Stopwatch.GetTimestamp();
                    await game.Frames(1);
                    var ms = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                    var b = GC.GetAllocatedBytesForCurrentThread() - before;
                    most = Math.Max(most, ms); sum += ms; bytes += b; mostBytes = Math.Max(b, mostBytes);
                }
                Console.WriteLine($"frame {sum / 200:0.000} ms, most {most:0.00}; {bytes / 200} bytes, most {mostBytes} at {scroll.Position.Y}");
                // Resets the position, so that both scrolling passes cover the same way.
                scroll.Position = Vector2.One;
            }
            MainManager.GetInstance()!.ReturnMainUI();
            await game.Frames(5);
        }
    });
}
