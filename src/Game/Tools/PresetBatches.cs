using System.Reflection;

namespace Kelto;

/// <summary>Loads the data tables of the game in three batches. Each table class states its batch with <see cref="LoadedAtAttribute"/>.</summary>
public static class PresetBatches
{
    public static Task LoadAtStart() => Load(LoadTime.Start);

    public static Task LoadAtLogin() => Load(LoadTime.Login);

    public static Task LoadAtMainScene() => Load(LoadTime.MainScene);

    static Task Load(LoadTime time) => Task.WhenAll(typeof(ITable).Assembly.GetTypes().Where(type => type.GetCustomAttribute<LoadedAtAttribute>()?.Time == time)
        .Select(static type => ((ITable)Activator.CreateInstance(type)!).InitializeAsync()));
}
