/*
 * Loads the game's tables and checks them against each other, collecting faults in a list so that
 * one run reports them together instead of stopping at the first. Each walks through a table and
 * sets the row label, and the small helpers call Check, which adds label and fault to the list.
 * Reward and Price only collect entries, which CheckRewards and CheckUses evaluate, so these two
 * must follow the checks that collect. Content has to be opened and LoadAll finished before any
 * check runs.
 */
using System.Reflection;
using Newtonsoft.Json;

namespace Kelto.Tests;

/// <summary>Checks how tables, models and rules fit together. <c>tools/bake</c> checks the values of single columns.</summary>
public sealed partial class ContentTests : IDisposable
{
    readonly World world = new();
    readonly List<string> faults = [];
    /// <summary>
    /// The row label is stored with each entry because names are looked up later, when the current
    /// label belongs to another row.
    /// </summary>
    readonly List<(string Row, SpoilType Type, int ID)> rewards = [];
    /// <summary>
    /// Subject of the next fault message. It must be set before Check is called, or the fault is
    /// attributed to the wrong row.
    /// </summary>
    string row = "";

    public void Dispose() => world.Dispose();

    [Fact]
    public void TablesReferOnlyToExistingContent()
    {
        GameContent.Open();
        LoadAll();
        // Load all templates in parallel here. The checks load them one after the other, which would take longer.
        world.Run(() => Task.WhenAll(FurniturePreset.Instance.Datas.Select(static furniture => Assets.Load<SceneObject>(furniture.prefab + ".prefab"))));

        CheckUnits();
        CheckSkills();
        CheckEffects();
        CheckGrowth();
        CheckItems();
        CheckStages();
        CheckArenas();
        CheckStories();
        CheckShops();
        CheckQuests();
        CheckDormitory();
        CheckTexts();
        CheckRewards();
        CheckUses();
        CheckWhatTheCodeNames();
        CheckRates();
        CheckFurnitureShop();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Opens the shipped folder and compares one value from each of the two settings files, which
    /// shows that their content was read and not just replaced by empty objects. Changing these
    /// values in the settings means changing them here too.
    /// </summary>
    [Fact]
    public void SettingsFilesAreLoaded()
    {
        Content.Open(Content.FindShippedFolder());
        world.Run(() => Task.WhenAll(ConfigTools.LoadGameConfig(), ConfigTools.LoadBattleRouteConfig()));
        Assert.Equal(new Vector2(4, 3), ConfigTools.GameConfig!.UIConfig.ScreenMinRatio);
        Assert.Equal(5, ConfigTools.BattleRouteConfig.anotherConfig.An_HitColors.Count);
    }

    void LoadAll()
    {
        // Finds the table classes by reflection, so a new table is loaded without being listed
        // here. Instance gives the shared object that the checks read later.
        var tables = typeof(StagePreset).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, BaseType.IsGenericType: true } && IsTable(type)).Select(type => (Type: type, Table: Get(type, "Instance", null)!)).ToList();
        world.Run(() => Task.WhenAll(tables.Select(entry => (Task)entry.Type.GetMethod("InitializeAsync", [])!.Invoke(entry.Table, null)!)));
        world.Run(HelpDataPreset.Instance.InitializeAsync);
        world.Run(ConfigTools.LoadBattleRouteConfig);
        // The two shop tables receive their rows through InitializeFromServer, so their JSON is
        // read here and handed over in place of a server's answer.
        ShopPreset.InitializeFromServer(Read<ShopPreset>("Shop"));
        FurnitureShopPreset.InitializeFromServer(Read<FurnitureShopPreset>("FurnitureShop"));
    }

    static bool IsTable(Type type)
    {
        // Walks up the whole chain, because a table may derive from Preset through another generic
        // class. The open generic type is compared, since Preset<A> and Preset<B> are different
        // types.
        for (var level = type.BaseType; level is not null; level = level.BaseType)
            if (level.IsGenericType && level.GetGenericTypeDefinition() == typeof(Preset<>)) return true;
        return false;
    }

    /// <summary>
    /// FlattenHierarchy is needed to find static properties that are inherited from a base class.
    /// For a static property, the object is null.
    /// </summary>
    static object? Get(Type type, string property, object? of)
        => type.GetProperty(property, BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.FlattenHierarchy)!.GetValue(of);

    List<T> Read<T>(string table) => JsonConvert.DeserializeObject<List<T>>(ReadText(table))!;

    string ReadText(string table)
    {
        var text = "";
        world.Run(async () => text = (await Assets.Load<string>($"Preset_{table}.json"))!);
        // Relative dates in the table are filled in from the current game day, so the resulting
        // rows depend on the day of the test run.
        return RelativeDates.Fill(text, GameDay.Of(DateTime.Now));
    }

    void CheckDormitory() => Each(FurniturePreset.Instance, CheckModel);

    void CheckTexts()
    {
        row = nameof(SystemText);
        // The number of each enum value is the ID of its row, so a value added to the enum without
        // a row or with an empty text is reported.
        foreach (var key in Enum.GetValues<SystemText>())
            Check(SystemTextPreset.Instance.Find((int)key)?.text is { Length: > 0 }, $"has no text for {key}");
        Each(HelpDataPreset.Instance, topic => Check(HelpDataPreset.Instance.groupDict[topic.groupid].Count > 0, "has no pages"));
    }

    /// <summary>Checks that every reward and price has a name that the player can read.</summary>
    void CheckRewards()
    {
        List<IconInfo> shown = [];
        world.Run(async () => shown = await PresetTools.GetCollectedInfoList(rewards.ConvertAll(reward => new IconInfoEntry(reward.Type, reward.ID))));
        // Pairs by position: the list of infos must have the order of the rewards. The stored
        // label is then restored, so that the fault names the row that gives the reward.
        foreach (var (reward, info) in rewards.Zip(shown))
        {
            row = reward.Row;
            Check(info.name is not ("" or "error"), $"gives {reward.Type} {reward.ID}, which has no name");
        }
    }

    void Each<T>(Preset<T> table, Action<T> check) where T : Preset<T>, new()
    {
        foreach (var one in table.Datas)
        {
            row = $"{typeof(T).Name} {one.ID}";
            check(one);
        }
    }

    /// <summary>
    /// The fault continues a sentence that starts with the label, as in "StagePreset 3 has no
    /// pages", so it must begin with a verb.
    /// </summary>
    void Check(bool isRight, string fault)
    {
        if (!isRight) faults.Add($"{row} {fault}");
    }

    /// <summary>The ID 0 means "none" and is always valid.</summary>
    void Rows<T>(Preset<T> table, params IEnumerable<int> ids) where T : Preset<T>, new()
    {
        foreach (var id in ids) Check(id == 0 || table.Find(id) is not null, $"names {typeof(T).Name} {id}, which does not exist");
    }

    /// <summary>
    /// An empty key means no picture. Slashes become underscores for the lookup, so "a/b" is
    /// searched as "a_b", while the fault shows the key as written in the table.
    /// </summary>
    void Sprites(params IEnumerable<string> keys)
    {
        foreach (var key in keys) Check(key == "" || Assets.Has<Sprite>(key.Replace('/', '_')), $"shows {key}, which does not exist");
    }

    void Sounds(params IEnumerable<string> keys)
    {
        foreach (var key in keys) Check(key == "" || Assets.Has<AudioClip>(key), $"plays {key}, which does not exist");
    }

    void Names(params IEnumerable<string> texts) => Check(texts.All(text => text.Trim() != ""), "lacks a text");

    void One<T>(string name) where T : struct, Enum => Check(Enum.GetNames<T>().Contains(name), $"has no {typeof(T).Name} by the name \"{name}\"");

    /// <summary>
    /// Besides checking the items, this marks them as spent, which CheckUses relies on.
    /// </summary>
    void Materials(int[] items, int[] quantities)
    {
        Rows(ItemsPreset.Instance, items);
        Alike(items, quantities);
        spent.UnionWith(items);
    }

    /// <summary>
    /// Subscriptions and passes are looked up in their own tables at once. Other types wait in the
    /// list until CheckRewards asks for their names.
    /// </summary>
    void Reward(SpoilType type, int id)
    {
        if (type == SpoilType.Subscription) Rows(SubscriptionPreset.Instance, id);
        else if (type == SpoilType.Pass) Rows(PassTypePreset.Instance, id);
        else rewards.Add((row, type, id));
        given.Add(id);
    }

    void Price(SpoilType type, int id)
    {
        rewards.Add((row, type, id));
        spent.Add(id);
    }

    /// <summary>Checks that lists have the same length, because their entries belong together.</summary>
    void Alike(params Array[] lists) => Check(Array.TrueForAll(lists, list => list.Length == lists[0].Length), "has lists of different lengths");

    /// <summary>
    /// Zip stops at the end of the shorter list without an error, so only Alike reports surplus
    /// entries.
    /// </summary>
    void Rewards(SpoilType[] types, int[] ids, int[] quantities)
    {
        Alike(types, ids, quantities);
        foreach (var (type, id) in types.Zip(ids)) Reward(type, id);
    }

    /// <summary>
    /// Splits at any of the three separators and drops empty parts: "3011,3012;5&amp;7" gives 3011,
    /// 3012, 5 and 7, and an empty text gives an empty array. Text that is not a number throws.
    /// </summary>
    static int[] Numbers(string text) => [.. text.Split((char[])[',', ';', '&'], StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}
