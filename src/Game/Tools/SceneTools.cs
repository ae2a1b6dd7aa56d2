namespace Kelto;

/// <summary>Helpers for objects in a scene.</summary>
public static class SceneTools
{
    /// <summary>True if <c>Collect</c> and <c>CollectInBackground</c> have an effect. Tests that do not measure memory set it to false to save time.</summary>
    public static bool FreesMemory = true;

    static readonly Gradient hpColors = Gradient.Parse("0.25 #FF0000, 0.5 #FF9933, 0.75 #FFFF00, 1 #99FF00")!;

    extension(Tools)
    {
        /// <summary>Selects the color of a health bar by its fill level, from red (almost empty) to green (full).</summary>
        public static void SetHpBarFillColor(Image fillImage) => fillImage.Color = hpColors.At(fillImage.FillAmount);

        /// <summary>Shows a description. If it is too long, the end is replaced by three dots.</summary>
        public static void ShortenToFit(Text i_target, string i_description)
        {
            Layouts.Update();
            var fittingCount = CountFitting(i_description);
            if (fittingCount == i_description.Length)
            {
                i_target.Value = i_description;
                return;
            }
            var shortened = Tools.GetBeginning(i_description, fittingCount) + "...";
            i_target.Value = CountFitting(shortened) == shortened.Length ? shortened : Tools.GetBeginning(i_description, fittingCount - 3) + "...";

            int CountFitting(string value) => i_target.Measure(value, i_target.Rect.Size).FittingCount;
        }

        /// <summary>Returns the first active object with this name: the object itself or one of its descendants. Null if there is none.</summary>
        public static SceneObject? FindPart(SceneObject parent, string name) => parent.Name == name ? parent
            : parent.Transform.Children.Where(static child => child.Object.ActiveSelf).Select(child => FindPart(child.Object, name)).FirstOrDefault(static part => part is not null);

        /// <summary>Returns an active object by its name. Logs a warning and returns null if there is none.</summary>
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

        /// <summary>Frees unused memory completely. This takes a moment, so call it only behind a loading screen.</summary>
        public static void Collect()
        {
            if (FreesMemory) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        }

        /// <summary>Frees unused memory in the background. Otherwise, the memory of all previous scenes would add up.</summary>
        public static void CollectInBackground()
        {
            if (FreesMemory) GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }

        /// <summary>Returns the folder in which the editors store files for a match server.</summary>
        public static string GetPVPJsonFolderPath(string folderName)
            => $"{DataFolder.Path}/{string.Format(ConstData.PVP_SERVER_JSON_PATH, folderName)}".Replace('\\', '/');
    }
}
