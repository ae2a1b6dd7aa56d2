using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>The way of a new player into a battle, and what she taps there.</summary>
static class BattleField
{
    public static BattleManager Manager => BattleManager.GetInstance()!;

    /// <summary>The first battle of the game, as its stage's page begins it.</summary>
    public static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await User.StageNetwork.StageBattleStart(102, User.TeamNetwork.CurrentTeamIndex);
        await Open(game, static () => GameManager.GetInstance()!.battleData.Begin(StagePreset.Instance.DictID[102]));
    }

    /// <summary>The same up to the player's first turn.</summary>
    public static async Task BeginTurn(GameClient game)
    {
        await Enter(game);
        await game.Until(static () => IsTargetAsked && !Core.GetSystem<ActionLineSystem>()!.IsMoving);
    }

    /// <summary>Any battle, with any team, of which nobody hears.</summary>
    public static async Task Try(GameClient game, int stage, int level, params int[] team)
    {
        await BeginTrial(game, level, team);
        await Open(game, () => GameManager.GetInstance()!.battleData.Begin(StagePreset.Instance.DictID[stage]));
    }

    /// <summary>The same on battlefields that need not belong to one stage.</summary>
    public static async Task Try(GameClient game, int[] battlefields, int level, params int[] team)
    {
        await BeginTrial(game, level, team);
        await Open(game, () =>
        {
            var data = GameManager.GetInstance()!.battleData;
            data.SetBattleWaves(battlefields);
            data.currentBattleWave = data.GetFirstUnfinishedBattleWave();
        });
    }

    static async Task BeginTrial(GameClient game, int level, int[] team)
    {
        await MainScreen.Enter(game);
        var root = GameManager.GetInstance()!;
        (root.EnterMode, root.OffLineSBPresetIDs, root.OffLineSBLevel) = (BattleEnterMode.OffLine, team, level);
    }

    /// <summary>Whether the quest that asks for something is done, as the server says.</summary>
    public static async Task<bool> HasDone(QuestCompleteType deed)
    {
        var quests = User.QuestNetwork;
        await quests.RefreshQuestList();
        return quests.QuestDict.Values.Any(quest => quest.State == QuestState.Completed && QuestPreset.Instance.DictID[quest.PresetID].questCompleteType == deed);
    }

    static async Task Open(GameClient game, Action begin)
    {
        GameManager.GetInstance()!.battleData.Seed = 7;
        begin();
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        await game.Until(static () => !LoadUI.HidesScreen);
        // Loading takes no certain number of frames, and some of them roll.
        Chance.Seed(7);
    }

    /// <summary>What the page at the end says.</summary>
    public static bool HasWon => Scenes.FindObject("EndUI/Defeat") is null && Scenes.FindObject("EndUI/Victory") is not null;

    /// <summary>Takes what a won battle has brought, and goes back.</summary>
    public static async Task Leave(GameClient game)
    {
        await game.Tap("EndUI/Leave");
        await game.Until(static () => Scenes.FindObject("Hint") is not null);
        await game.Until(static () => GameManager.GetInstance()!.m_nowScene == "MainScene", meanwhile: () => MainScreen.TapBeside(game, frames: 5));
    }

    public static void Tap(Character unit) => Tap(PixelOf(unit));

    /// <summary>The player is to choose a target.</summary>
    public static bool IsTargetAsked => Manager is { currentState: ClickEnemyBattleState, IsLedByComputer: false };

    /// <summary>The player has chosen her target, and sees the ground.</summary>
    public static bool IsLandingAsked => Manager.currentState is ClickFallAreaBattleState && !Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving;

    /// <summary>Touches the ground at a place where whose turn it is may land, and lets go.</summary>
    public static void Land() => Tap(FindLanding());

    /// <summary>The pixel of such a place.</summary>
    public static Vector3 FindLanding() => TryFindLanding() ?? throw new InvalidOperationException("There is no place to land.");

    /// <summary>Null where others stand all around.</summary>
    /// <param name="passed">How many are left out.</param>
    public static Vector3? TryFindLanding(int passed = 0)
    {
        var (fight, actor, target) = (Manager.Fight, Manager.Fight.nowActionCharacter!, Manager.Fight.LastClickTarget!);
        var away = (View.Transform.Forward with { Y = 0 }).Normalized() * actor.ColliderRadius;
        for (var x = -fight.Radius; x < fight.Radius; x += 0.3f)
            for (var z = -fight.Radius; z < fight.Radius; z += 0.3f)
            {
                var pixel = View.WorldToScreen(new Vector3(x, 0, z) - away);
                var screen = new Vector2(pixel.X, pixel.Y);
                // Whoever touches a foe aims at that one instead.
                if (Hits.First(screen) is not null || fight.RaycastAllCharacter(View, screen).Any() || !fight.RaycastHDO(View.ScreenToRay(screen), out var hit, 1000)) continue;
                var place = (hit.point + away) with { Y = 0 };
                // Not at the very edge.
                if (!Array.TrueForAll<Vector3>([new(0.2f, 0, 0), new(-0.2f, 0, 0), new(0, 0, 0.2f), new(0, 0, -0.2f)], aside => CanLand(place + aside)))
                    continue;
                if (passed-- == 0) return pixel;
            }
        return null;

        bool CanLand(Vector3 place) => actor.FallArea!.CheckPoint(actor, target, place) && !Core.GetSystem<ClickFallSystem>()!.CheckOverLap(place);
    }

    /// <summary>Moves the pointer, with the left button held or not.</summary>
    public static void Point(Vector3 pixel, bool isHeld)
    {
        InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
        InputFeed.Set(Key.MouseLeft, isHeld);
    }

    public static Vector3 PixelOf(Character unit) => View.WorldToScreen(unit.Position + unit.ColliderCenter);

    static Camera View => Core.GetSystem<BattleCameraSystem>()!.MainCamera;

    public static void Tap(Vector3 pixel)
    {
        Point(pixel, isHeld: true);
        Point(pixel, isHeld: false);
    }
}
