namespace Kelto;

/// <summary>Films that are shown where a screen wants them.</summary>
public static class Films
{
    extension(Tools)
    {
        /// <summary>A player for a movie below an object, ready to start.</summary>
        public static async Task<MovieController> InstantiateMovie(string movieName, SceneObject rootUI, bool skip)
        {
            var template = await AddressableTools.LoadAssetAsync<SceneObject>("MoviePlay.prefab", ReleaseMode.DontRelease);
            var movie = template!.Copy(rootUI).Get<MovieController>()!;
            await movie.SetMovieClip(movieName, skip);
            return movie;
        }
    }
}
