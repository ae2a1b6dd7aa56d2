using System.Collections;
using Kelto.Networking;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Server;

namespace Kelto.Tests;

/// <summary>Requests that the game never sends.</summary>
public sealed class WrongRequestTests : IDisposable
{
    /// <summary>Operations that accept such requests, or that report the rejection in their response.</summary>
    static readonly string[] polite =
    [
        "account/checkversion", "guild/buildguild", "illustration/CheckUnlockPlot", "shop/purchaseandroid", "shop/purchaseios",
        "shop/purchasemycard", "shop/purchaseconfirm", "spa/SlotSet",
        "stage/pvpcharacter", "stage/pvpmapdata",
    ];

    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;

    public WrongRequestTests() => Log.ToConsole = false;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task InvalidRequestsAreRejectedWithoutChanges()
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder());
        using var client = new ServerClient(server.Address);
        await client.LogIn();
        await client.Ask<object>("account/checkloginbonus");
        var file = Directory.GetFiles(folder, "*.json").Single();
        var before = File.ReadAllText(file);

        var faults = new List<string>();
        foreach (var (path, request) in Operations.All.List.OrderBy(entry => entry.Path))
        {
            TestContext.Current.TestOutputHelper!.WriteLine($"{path} {request?.Name}");
            if (request is null || path == "account/login") continue;
            foreach (var json in Wrong(request))
            {
                var reply = await client.Send(path, json);
                var state = File.ReadAllText(file);
                var isRefused = reply is JObject ? (int)reply["error"]! != 0 || polite.Contains(path) : (int)reply == 400;
                if (!isRefused || state != before) faults.Add($"{path} with {json} gives {reply.ToString(Formatting.None)}");
            }

            // An operation may accept an empty request, but it must not fail.
            if (await client.Send(path, JsonConvert.SerializeObject(Fill(request, null, 0))) is JValue { Value: 500L })
                faults.Add($"{path} fails on what is null");
            before = File.ReadAllText(file);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public async Task ImpossibleAmountsAreRejected()
    {
        await using var server = await GameServer.Start(Operations.All.Add("test/leave", account =>
        {
            account.Units.Clear();
            return null;
        }), folder, Content.FindShippedFolder());
        using var client = new ServerClient(server.Address);
        var login = await client.LogIn();
        var (unit, other) = (login.SabrelList[0].ID, login.SabrelList[1].ID);
        foreach (var number in (int[])[-1, int.MinValue, 0, int.MaxValue])
        {
            await Refuse(SBErrorCode.Number_Wrong, "shop/buyitem", new BuyItemMsg { itemID = 201, number = number });
            await Refuse(null, "Sabrel/Enhance", new SabrelStrengthenRequest { SBID = unit, UseItems = { [8007] = number } });
            await Refuse(null, "dorm/sendgift", new SendGiftReq { SBFlowID = unit, GiftID = 3001, Quantity = number });
            await Refuse(null, "item/opengiftpackage", new OpenGiftPackageMessage { presetID = 9008, quantity = number, order = 23 });
            await Refuse(null, "spa/UseItem", new SpaUseItemReq { SBID = unit, itemId = 1002, itemNum = number, slotIdx = -1 });
            await Refuse(null, "account/resignLoginBonus", new LoginBonusPurchaseRequest { ResignCrystalTimes = number });
            await Refuse(SBErrorCode.Stage_Error_Param, "stage/QuickBattle", new QuickBattleStartReq
            {
                StageID = 101, QuickCount = number,
            });
        }
        await Refuse(SBErrorCode.Has_Same_Type_Sabrel, "team/modify", new TeamMessage
        {
            TeamList = [new Team { Member0 = unit, Member1 = other, Member2 = unit }],
        });
        await Refuse(SBErrorCode.Sabrel_In_MutiTeam, "team/modify", new TeamMessage { TeamList = [new Team { TeamIndex = 1, Member0 = unit }] });
        await Refuse(SBErrorCode.Furniture_Not_Enough, "dorm/savedormplacement", new SaveDormPlacementReq
        {
            MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5,
            NewList = [new FurnitureSetting { FurnitureID = 21, Grid = 1 }, new FurnitureSetting { FurnitureID = 21, Grid = 1, PosX = 5 }],
        });
        await Refuse(SBErrorCode.Parameter_Error, "dorm/savedormplacement", new SaveDormPlacementReq { MatFloor = 3, MatWall = 2, MatBkG = 4, Corridor = 5 });
        await Refuse(SBErrorCode.Parameter_Error, "dorm/savedormplacement", new SaveDormPlacementReq
        {
            MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5, NewList = [new FurnitureSetting { FurnitureID = 21, Grid = 6 }],
        });
        await Refuse(SBErrorCode.Currency_Not_Enough, "shop/buyitem", new BuyItemMsg { itemID = 602, number = 1 });
        await Refuse(SBErrorCode.Item_Error, "shop/buyitem", new BuyItemMsg { itemID = 101, number = 1 });

        await client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
        await client.Ask<object>("test/leave");
        await Refuse(SBErrorCode.Empty_Team_To_Explore, "stage/battlefinished", new BattleFinishedReq { Victory = true, Hps = [9, 9, 9, 9, 9] });

        async Task Refuse(SBErrorCode? error, string path, object request)
        {
            var file = Directory.GetFiles(folder, "*.json").Single();
            var before = File.ReadAllText(file);
            var answer = await client.Try(path, request);
            var isRight = error is null ? answer is not (SBErrorCode.Success or SBErrorCode.Internal_Server_Error) : answer == error;
            Assert.True(isRight, $"{path} {JsonConvert.SerializeObject(request)}: {answer}");
            Assert.Equal(before, File.ReadAllText(file));
        }
    }

    static IEnumerable<string> Wrong(Type request)
    {
        yield return "null";
        yield return "[[]]";
        yield return "\"\"";
        foreach (var number in (long[])[-1, 999_999, int.MaxValue, long.MaxValue])
            yield return JsonConvert.SerializeObject(Fill(request, number, 0));
    }

    static object? Fill(Type type, long? number, int depth)
    {
        if (number is null && depth > 1 || depth > 3 || type == typeof(DateTime) || type == typeof(TimeSpan) || type == typeof(JObject))
            return null;
        if (type == typeof(string)) return new string('x', 300);
        if (type == typeof(bool)) return true;
        if (type.IsEnum || type.IsPrimitive) return number;
        if (type.IsArray) return new[] { Fill(type.GetElementType()!, number, depth + 1) };
        if (typeof(IDictionary).IsAssignableFrom(type))
            return new Dictionary<long, object?> { [number ?? 0] = Fill(type.GenericTypeArguments[1], number, depth + 1) };
        if (typeof(IList).IsAssignableFrom(type)) return new[] { Fill(type.GenericTypeArguments[0], number, depth + 1) };
        var fields = type.GetFields().Where(field => !field.IsStatic).Select(field => (field.Name, field.FieldType));
        var properties = type.GetProperties().Where(property => property.CanWrite && property.GetIndexParameters().Length == 0)
            .Select(property => (property.Name, property.PropertyType));
        return fields.Concat(properties).ToDictionary(member => member.Name, member => Fill(member.Item2, number, depth + 1));
    }
}
