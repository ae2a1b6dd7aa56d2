/*
 * Sends malformed or impossible requests to a running GameServer and checks that they are rejected
 * and leave the account's JSON file on disk unchanged. One test derives bad requests by reflection
 * from the request type of the registered operations, through CreateInvalidRequests and
 * CreateValue. The other sends handpicked amounts and expects an error code. Both log in first,
 * because the comparison needs exactly one account file in the temporary folder. The file text is
 * read before and after a request, so an operation that reports an error but still saves something
 * is caught.
 */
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
    static readonly string[] tolerantOperations =
    [
        "account/checkversion", "guild/buildguild", "illustration/CheckUnlockPlot", "shop/purchaseandroid", "shop/purchaseios",
        "shop/purchasemycard", "shop/purchaseconfirm", "spa/SlotSet",
        "stage/pvpcharacter", "stage/pvpmapdata",
    ];

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so the tests do not share this
    /// folder, and Single() finds just the one account of its own server.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;

    public WrongRequestTests() => Log.ToConsole = false;

    /// <summary>
    /// Runs after the test method has ended. By then its server is disposed and no longer uses the
    /// folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task InvalidRequestsAreRejectedWithoutChanges()
    {
        // The server is declared before the client because using declarations are disposed in
        // reverse order: the client goes first.
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder());
        using var client = new ServerClient(server.Address);
        await client.LogIn();
        // Asked for before the first snapshot, so that whatever it changes in the account already
        // belongs to the state to compare with.
        await client.Ask<object>("account/checkloginbonus");
        var file = Directory.GetFiles(folder, "*.json").Single();
        var previousState = File.ReadAllText(file);

        var faults = new List<string>();
        // The operations share one account, and the null request at the end of a round may change
        // it. Sorting by path keeps that order the same from run to run.
        foreach (var (path, request) in Operations.All.List.OrderBy(entry => entry.Path))
        {
            // Written before the requests are sent, so that the last line of output names the
            // operation if the test throws or hangs.
            TestContext.Current.TestOutputHelper!.WriteLine($"{path} {request?.Name}");
            // Without a request type there is nothing to generate values from.
            if (request is null || path == "account/login") continue;
            foreach (var json in CreateInvalidRequests(request))
            {
                var reply = await client.Send(path, json);
                var state = File.ReadAllText(file);
                // A reply is either an object with an error field or a bare HTTP status. An object
                // with error 0 counts as a rejection only for a tolerant path, and a bare status
                // must be 400, so 500 is a fault. The file comparison below applies to tolerant
                // operations too.
                var isRejected = reply is JObject ? (int)reply["error"]! != 0 || tolerantOperations.Contains(path) : (int)reply == 400;
                // Faults are collected instead of asserted here, so that one run reports the
                // failures of the other operations as well.
                if (!isRejected || state != previousState) faults.Add($"{path} with {json} gives {reply.ToString(Formatting.None)}");
            }

            // An operation may accept an empty request, but it must not fail.
            if (await client.Send(path, JsonConvert.SerializeObject(CreateValue(request, null, 0))) is JValue { Value: 500L })
                faults.Add($"{path} fails if all values are null");
            // The request with null values may legitimately change the account, so the next
            // operation is compared with the new state.
            previousState = File.ReadAllText(file);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public async Task ImpossibleAmountsAreRejected()
    {
        // Adds an operation that exists only for this test. It empties the account's units on the
        // server, which prepares the battle without a team at the end.
        await using var server = await GameServer.Start(Operations.All.Add("test/leave", account =>
        {
            account.Units.Clear();
            return null;
        }), folder, Content.FindShippedFolder());
        using var client = new ServerClient(server.Address);
        var login = await client.LogIn();
        // Real unit IDs are used so that the amount is the only wrong part of the requests below.
        var (unit, other) = (login.SabrelList[0].ID, login.SabrelList[1].ID);
        // Besides zero and a plain negative, the limits catch arithmetic errors: in unchecked int
        // arithmetic, int.MaxValue * 2 is -2, which could turn a price into a gift, and negating
        // int.MinValue gives int.MinValue again.
        foreach (var number in (int[])[-1, int.MinValue, 0, int.MaxValue])
        {
            await AssertRejected(SBErrorCode.Number_Wrong, "shop/buyitem", new BuyItemMsg { itemID = 201, number = number });
            await AssertRejected(null, "Sabrel/Enhance", new SabrelStrengthenRequest { SBID = unit, UseItems = { [8007] = number } });
            await AssertRejected(null, "dorm/sendgift", new SendGiftReq { SBFlowID = unit, GiftID = 3001, Quantity = number });
            await AssertRejected(null, "item/opengiftpackage", new OpenGiftPackageMessage { presetID = 9008, quantity = number, order = 23 });
            await AssertRejected(null, "spa/UseItem", new SpaUseItemReq { SBID = unit, itemId = 1002, itemNum = number, slotIdx = -1 });
            await AssertRejected(null, "account/resignLoginBonus", new LoginBonusPurchaseRequest { ResignCrystalTimes = number });
            await AssertRejected(SBErrorCode.Stage_Error_Param, "stage/QuickBattle", new QuickBattleStartReq
            {
                StageID = 101, QuickCount = number,
            });
        }
        // The same unit is first and third member of one team.
        await AssertRejected(SBErrorCode.Has_Same_Type_Sabrel, "team/modify", new TeamMessage
        {
            TeamList = [new Team { Member0 = unit, Member1 = other, Member2 = unit }],
        });
        // This team has no duplicate in itself. The error concerns membership in several teams, so
        // it depends on the teams that the account has after login.
        await AssertRejected(SBErrorCode.Sabrel_In_MutiTeam, "team/modify", new TeamMessage { TeamList = [new Team { TeamIndex = 1, Member0 = unit }] });
        // Both pieces have the ID 21 and differ only in position, so the layout needs two of them.
        await AssertRejected(SBErrorCode.Furniture_Not_Enough, "dorm/savedormplacement", new SaveDormPlacementReq
        {
            MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5,
            NewList = [new FurnitureSetting { FurnitureID = 21, Grid = 1 }, new FurnitureSetting { FurnitureID = 21, Grid = 1, PosX = 5 }],
        });
        // Floor and wall are swapped compared with the request above: 3 and 2 instead of 2 and 3.
        await AssertRejected(SBErrorCode.Parameter_Error, "dorm/savedormplacement", new SaveDormPlacementReq { MatFloor = 3, MatWall = 2, MatBkG = 4, Corridor = 5 });
        // The materials are those of the first layout and there is only one piece, which leaves
        // Grid = 6 as the wrong value.
        await AssertRejected(SBErrorCode.Parameter_Error, "dorm/savedormplacement", new SaveDormPlacementReq
        {
            MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5, NewList = [new FurnitureSetting { FurnitureID = 21, Grid = 6 }],
        });
        await AssertRejected(SBErrorCode.Currency_Not_Enough, "shop/buyitem", new BuyItemMsg { itemID = 602, number = 1 });
        await AssertRejected(SBErrorCode.Item_Error, "shop/buyitem", new BuyItemMsg { itemID = 101, number = 1 });

        // The next three requests are valid and their order matters: the battle must have started
        // before the units disappear, so that the final request fails for lack of a team.
        await client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
        await client.Ask<object>("test/leave");
        await AssertRejected(SBErrorCode.Empty_Team_To_Explore, "stage/battlefinished", new BattleFinishedReq { Victory = true, Hps = [9, 9, 9, 9, 9] });

        // Passing null as the error means that the exact code does not matter. The file is read
        // again at each call, because the valid requests in between may change it.
        async Task AssertRejected(SBErrorCode? error, string path, object request)
        {
            var file = Directory.GetFiles(folder, "*.json").Single();
            var previousState = File.ReadAllText(file);
            var result = await client.Try(path, request);
            // Internal_Server_Error does not count as a rejection. Otherwise an operation that
            // crashes on the number would pass.
            var isExpected = error is null ? result is not (SBErrorCode.Success or SBErrorCode.Internal_Server_Error) : result == error;
            Assert.True(isExpected, $"{path} {JsonConvert.SerializeObject(request)}: {result}");
            Assert.Equal(previousState, File.ReadAllText(file));
        }
    }

    /// <summary>
    /// Yields seven bodies per type: three whose JSON is not an object, and four that have the
    /// right member names but unsuitable values.
    /// </summary>
    static IEnumerable<string> CreateInvalidRequests(Type request)
    {
        yield return "null";
        yield return "[[]]";
        yield return "\"\"";
        // The numbers are negative, large, the largest int, and one that does not fit an int
        // member at all, which tests the reading of the request instead of the operation.
        foreach (var number in (long[])[-1, 999_999, int.MaxValue, long.MaxValue])
            yield return JsonConvert.SerializeObject(CreateValue(request, number, 0));
    }

    /// <summary>
    /// Builds dictionaries and arrays instead of instances of the type, so that a member can hold a
    /// value that its declared type could not. The depth is 0 for the request itself and grows by
    /// one per member or element.
    /// </summary>
    static object? CreateValue(Type type, long? number, int depth)
    {
        // The && binds before the ||. With a null number, nesting ends below depth 1: a list
        // member becomes an array, but its element at depth 2 is null. With a number, it ends
        // below depth 3, which also stops types that contain themselves.
        if (number is null && depth > 1 || depth > 3 || type == typeof(DateTime) || type == typeof(TimeSpan) || type == typeof(JObject))
            return null;
        // Strings and booleans do not depend on the number. At depth 1 they keep these values even
        // when the number is null.
        if (type == typeof(string)) return new string('x', 300);
        if (type == typeof(bool)) return true;
        // Enums receive the raw number too, which need not be a defined value. Booleans are
        // primitive as well and must therefore be handled before this line.
        if (type.IsEnum || type.IsPrimitive) return number;
        // Arrays must be handled before the IList case: they implement IList, but have no generic
        // type arguments to index.
        if (type.IsArray) return new[] { CreateValue(type.GetElementType()!, number, depth + 1) };
        // The number also serves as the key, so the request refers to an improbable ID. A key
        // cannot be null, hence the 0.
        if (typeof(IDictionary).IsAssignableFrom(type))
            return new Dictionary<long, object?> { [number ?? 0] = CreateValue(type.GenericTypeArguments[1], number, depth + 1) };
        if (typeof(IList).IsAssignableFrom(type)) return new[] { CreateValue(type.GenericTypeArguments[0], number, depth + 1) };
        var fields = type.GetFields().Where(field => !field.IsStatic).Select(field => (field.Name, field.FieldType));
        var properties = type.GetProperties().Where(property => property.CanWrite && property.GetIndexParameters().Length == 0)
            .Select(property => (property.Name, property.PropertyType));
        // Item2 is needed because the two sequences name their second tuple element differently,
        // and Concat drops names that do not match.
        return fields.Concat(properties).ToDictionary(member => member.Name, member => CreateValue(member.Item2, number, depth + 1));
    }
}
