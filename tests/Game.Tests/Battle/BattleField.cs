using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>Starts battles in tests, and taps on units and landing positions like a player.</summary>
static class BattleField
{
    public static BattleManager Manager => BattleManager.GetInstance()!;

    /// <summary>Logs a new player in and starts the first battle of the game. Returns when the battle is loaded and visible.</summary>
    public static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await User.StageNetwork.StageBattleStart(102, User.TeamNetwork.CurrentTeamIndex);
        await Open(game, static () => GameManager.GetInstance()!.battleData.Begin(StagePreset.Instance.DictID[102]));
    }

    /// <summary>Starts the first battle of the game and waits until the player has the turn.</summary>
    public static async Task BeginTurn(GameClient game)
    {
        await Enter(game);
        await game.Until(static () => CanSelectTarget && !Core.GetSystem<ActionLineSystem>()!.IsMoving);
    }

    /// <summary>Starts the battle of a stage as a test battle, which is not reported to the server.</summary>
    /// <param name="level">Level of the player's units.</param>
    /// <param name="team">Preset IDs of the player's units.</param>
    public static async Task StartTestBattle(GameClient game, int stage, int level, params int[] team)
    {
        await SetTestTeam(game, level, team);
        await Open(game, () => GameManager.GetInstance()!.battleData.Begin(StagePreset.Instance.DictID[stage]));
    }

    /// <summary>Starts a test battle with one wave on each battlefield. They can belong to different stages.</summary>
    /// <param name="level">Level of the player's units.</param>
    /// <param name="team">Preset IDs of the player's units.</param>
    public static async Task StartTestBattle(GameClient game, int[] battlefields, int level, params int[] team)
    {
        await SetTestTeam(game, level, team);
        await Open(game, () =>
        {
            var data = GameManager.GetInstance()!.battleData;
            data.SetBattleWaves(battlefields);
            data.currentBattleWave = data.GetFirstUnfinishedBattleWave();
        });
    }

    static async Task SetTestTeam(GameClient game, int level, int[] team)
    {
        await MainScreen.Enter(game);
        var root = GameManager.GetInstance()!;
        (root.EnterMode, root.OffLineSBPresetIDs, root.OffLineSBLevel) = (BattleEnterMode.OffLine, team, level);
    }

    /// <summary>Returns whether a quest of this type is completed. Asks the server for the current state.</summary>
    public static async Task<bool> IsQuestCompleted(QuestCompleteType questType)
    {
        var quests = User.QuestNetwork;
        await quests.RefreshQuestList();
        return quests.QuestDict.Values.Any(quest => quest.State == QuestState.Completed && QuestPreset.Instance.DictID[quest.PresetID].questCompleteType == questType);
    }

    static async Task Open(GameClient game, Action begin)
    {
        GameManager.GetInstance()!.battleData.Seed = 7;
        begin();
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        await game.Until(static () => !LoadUI.HidesScreen);
        // Set the seed again, so that the battle does not depend on the random numbers that earlier screens have used.
        Chance.Seed(7);
    }

    /// <summary>True if the result page shows a victory.</summary>
    public static bool HasWon => Scenes.FindObject("EndUI/Defeat") is null && Scenes.FindObject("EndUI/Victory") is not null;

    /// <summary>Leaves the result page of a won battle, closes the rewards, and waits for the main screen.</summary>
    public static async Task Leave(GameClient game)
    {
        await game.Tap("EndUI/Leave");
        await game.Until(static () => Scenes.FindObject("Hint") is not null);
        await game.Until(static () => GameManager.GetInstance()!.m_nowScene == "MainScene", meanwhile: () => MainScreen.TapBeside(game, frames: 5));
    }

    public static void Tap(Character unit) => Tap(GetPixel(unit));

    /// <summary>True while the player can select a target.</summary>
    public static bool CanSelectTarget => Manager is { currentState: ClickEnemyBattleState, IsComputerTurn: false };

    /// <summary>True while the player can select a landing position and the camera does not move.</summary>
    public static bool CanSelectLanding => Manager.currentState is ClickFallAreaBattleState && !Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving;

    /// <summary>Taps a position on the ground where the current unit can land.</summary>
    public static void TapLandingPosition() => Tap(FindLandingPixel());

    /// <summary>Returns the screen position of a free landing position, in pixels.</summary>
    public static Vector3 FindLandingPixel() => TryFindLandingPixel() ?? throw new InvalidOperationException("There is no place to land.");

    /// <summary>Returns the screen position of a free landing position, in pixels; null if there is none.</summary>
    /// <param name="passed">Number of free landing positions to skip before the returned one.</param>
    public static Vector3? TryFindLandingPixel(int passed = 0)
    {
        var (fight, actor, target) = (Manager.Fight, Manager.Fight.nowActionCharacter!, Manager.Fight.LastClickTarget!);
        var away = (View.Transform.Forward with { Y = 0 }).Normalized() * actor.ColliderRadius;
        Vector3? near = null;
        for (var x = -fight.Radius; x < fight.Radius; x += 0.3f)
            for (var z = -fight.Radius; z < fight.Radius; z += 0.3f)
            {
                var pixel = View.WorldToScreen(new Vector3(x, 0, z) - away);
                var screen = new Vector2(pixel.X, pixel.Y);
                // Skip positions that a panel or a unit covers. A tap on an enemy would select it as the target.
                if (Hits.First(screen) is not null || fight.RaycastAllCharacter(View, screen).Any() || !fight.RaycastHDO(View.ScreenToRay(screen), out var hit, 1000)) continue;
                var position = (hit.point + away) with { Y = 0 };
                // Skip positions near the edge of the landing area.
                if (!Array.TrueForAll<Vector3>([new(0.2f, 0, 0), new(-0.2f, 0, 0), new(0, 0, 0.2f), new(0, 0, -0.2f)], aside => CanLand(position + aside)))
                    continue;
                // Prefer positions away from the last tap, because a tap near it could count as a double tap.
                if (passed == 0 && Vector2.Distance(screen, Input.Pointer) < 80) near ??= pixel;
                else if (passed-- == 0) return pixel;
            }
        return near;

        bool CanLand(Vector3 position) => actor.FallArea!.CheckPoint(actor, target, position) && !Core.GetSystem<ClickFallSystem>()!.CheckOverLap(position);
    }

    /// <summary>Moves the pointer, and presses or releases the left mouse button.</summary>
    public static void Point(Vector3 pixel, bool isHeld)
    {
        InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
        InputFeed.Set(Key.MouseLeft, isHeld);
    }

    public static Vector3 GetPixel(Character unit) => View.WorldToScreen(unit.Position + unit.ColliderCenter);

    static Camera View => Core.GetSystem<BattleCameraSystem>()!.MainCamera;

    public static void Tap(Vector3 pixel)
    {
        Point(pixel, isHeld: true);
        Point(pixel, isHeld: false);
    }
}
