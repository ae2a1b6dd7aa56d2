namespace Kelto;

public static partial class Tools
{
    static readonly Gradient hpColors = Gradient.Parse("0.25 #FF0000, 0.5 #FF9933, 0.75 #FFFF00, 1 #99FF00")!;

    /// <summary>Colours a bar by how full it is.</summary>
    public static void SetHpBarFillColor(Image fillImage) => fillImage.Color = hpColors.At(fillImage.FillAmount);

    /// <summary>Turns a material to one of the faces on its sheet.</summary>
    public static void ChangeFace(Material? faceMat, FaceExpressionBattle currentExpression, string diffuseName)
    {
        if (faceMat?.Has(diffuseName) ?? false) faceMat.SetOffset(diffuseName, GetFaceOffset(currentExpression));
    }

    /// <summary>Where a face is on its sheet, from the first one.</summary>
    public static Vector2 GetFaceOffset(FaceExpressionBattle face) => new((int)face % 4 * 0.25f, (int)face / 4 * -0.25f);

    /// <summary>A player for a movie below an object, ready to start.</summary>
    public static async Task<MovieController> InstantiateMovie(string movieName, SceneObject rootUI, bool skip)
    {
        var template = await AddressableTools.LoadAssetAsync<SceneObject>("MoviePlay.prefab", ReleaseMode.DontRelease);
        var movie = template!.Copy(rootUI).Get<MovieController>()!;
        await movie.SetMovieClip(movieName, skip);
        return movie;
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
    public static void Collect() => GC.Collect();

    /// <summary>Where the editors put what a server for duels reads.</summary>
    public static string GetPVPJsonFolderPath(string folderName)
        => $"{DataFolder.Path}/{string.Format(ConstData.PVP_SERVER_JSON_PATH, folderName)}".Replace('\\', '/');
}
