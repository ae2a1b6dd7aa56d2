namespace Kelto;

/// <summary>Creates movie players.</summary>
public static class MoviePlayers
{
    extension(Tools)
    {
        /// <summary>Creates a player for a movie as a child of an object. Call <see cref="MovieController.PlayClip"/> to start it.</summary>
        /// <param name="skip">True if the player can skip the movie.</param>
        public static async Task<MovieController> InstantiateMovie(string movieName, SceneObject rootUI, bool skip)
        {
            var template = await AddressableTools.LoadAssetAsync<SceneObject>("MoviePlay.prefab", ReleaseMode.DontRelease);
            var movie = template!.Copy(rootUI).Get<MovieController>()!;
            await movie.SetMovieClip(movieName, skip);
            return movie;
        }
    }
}
