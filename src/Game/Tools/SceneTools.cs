namespace Kelto;

/// <summary>Small helpers for what is seen in a scene.</summary>
public static class SceneTools
{
    static readonly Gradient hpColors = Gradient.Parse("0.25 #FF0000, 0.5 #FF9933, 0.75 #FFFF00, 1 #99FF00")!;

    extension(Tools)
    {
        /// <summary>Colours a bar by how full it is.</summary>
        public static void SetHpBarFillColor(Image fillImage) => fillImage.Color = hpColors.At(fillImage.FillAmount);

        /// <summary>Shows a description in a text, or as much of its beginning as fits there, and three dots.</summary>
        public static void ShortenToFit(Text i_target, string i_description)
        {
            Layouts.Update();
            var fitting = CountFitting(i_description);
            if (fitting == i_description.Length)
            {
                i_target.Value = i_description;
                return;
            }
            var shortened = Tools.GetBeginning(i_description, fitting) + "...";
            i_target.Value = CountFitting(shortened) == shortened.Length ? shortened : Tools.GetBeginning(i_description, fitting - 3) + "...";

            int CountFitting(string value) => i_target.Measure(value, i_target.Rect.Size).FittingCount;
        }

        /// <summary>An active object by its name. That there is none is logged.</summary>
        public static SceneObject? FindSceneObject(string name)
        {
            var found = Scenes.FindObject(name);
            if (found is null) Log.Warning($"場景中沒有名為[{name}]的物件");
            return found;
        }

        public static async Task<(T0, T1)> WhenAll<T0, T1>(Task<T0> i_task0, Task<T1> i_task1)
        {
            await Task.WhenAll(i_task0, i_task1);
            return (await i_task0, await i_task1);
        }

        /// <summary>Gives back the memory of what nobody holds any more, while the player waits anyway.</summary>
        public static void Collect() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

        /// <summary>The same beside the game, which goes on. Else a place needs the room of all before it.</summary>
        public static void CollectBeside() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

        /// <summary>Where the editors put what a server for duels reads.</summary>
        public static string GetPVPJsonFolderPath(string folderName)
            => $"{DataFolder.Path}/{string.Format(ConstData.PVP_SERVER_JSON_PATH, folderName)}".Replace('\\', '/');
    }
}
