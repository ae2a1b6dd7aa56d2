using System.Text;
using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>The first start from the source code: the game runs while its content is still being baked, in the order of content/labels.txt.</summary>
public class FirstStartTests
{
    /// <summary>An asset that is used before its label is baked is logged as an error, and each logged error fails the test.</summary>
    [Fact]
    public void EachStepWaitsOnlyForItsOwnLabel() => GameClient.Play(async game =>
    {
        var complete = Content.Catalog;
        var sources = SourcedAsset.ReadAll(Path.Combine(Content.FindShippedFolder(), "../..", SourcedAsset.ListPath)).ToDictionary(static asset => (asset.Kind, asset.Key),
            static asset => Path.GetFileNameWithoutExtension(asset.Source));
        var baking = new TaskCompletionSource<IReadOnlyList<string>>();
        Content.Baker = () => baking.Task;
        // After the first error, nothing has to wait any more.
        Log.Written += (level, _) =>
        {
            if (level == LogLevel.Error) MainThread.Post(() => Content.Catalog = complete);
        };

        Bake("SystemResource");
        await game.Start();
        await game.Tap("m_openButtonGroup");
        await game.Tap("m_movieButton");
        await game.Until(static () => LoadUI.HidesScreen);
        Bake("SystemResource", "MovieResource");
        await game.Tap("AnyKeyBtn");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(static () => LoadUI.HidesScreen);
        Bake("SystemResource", "TalkUIResource");
        await game.Tap("m_inputField");
        await game.Type("阿遙");
        await game.Tap("m_okButton");
        await game.Tap("TitleCard/Ground");
        await game.Until(() => game.Text("ContentBox/Field/Text") is { Length: > 0 });
        var reader = Scenes.Find<TalkUI>()!;
        while (reader.Exists() && reader.isTalking)
        {
            if (reader.contentBoxClass.AnyActiveOption()) reader.SelectionButton(0);
            else reader.CheckNextContent();
            await game.Frames(1);
        }
        await game.Until(static () => LoadUI.HidesScreen);
        Bake("SystemResource", "TalkUIResource", "BattleResource");
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        await new TutorialPlayer(game).ContinueUntil(static () => Scenes.FindObject("EndUI/Leave") is not null);

        void Bake(params string[] labels) => Content.Catalog = new Catalog(complete.Entries.Select(entry => entry.Labels.Any(labels.Contains) ? entry
            : CatalogEntry.CreateUnbaked($"{entry.Kind} {entry.Key}", ContentFile.Of(Encoding.UTF8.GetBytes(entry.Key)), [entry.Kind],
                [entry.Key, sources.GetValueOrDefault((entry.Kind, entry.Key), entry.Key)]) with { Labels = entry.Labels }));
    }, hasTutorial: true);
}
