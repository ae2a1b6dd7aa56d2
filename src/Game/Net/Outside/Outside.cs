namespace Kelto;

/// <summary>Services outside the game, such as the store and the sign-in. By default, they are local replacements.</summary>
public static class Outside
{
    static Outside() => Loop.Restarted += Reset;

    public static ISocialSignIn Google { get; set; } = new LocalSignIn("google");

    public static ISocialSignIn Facebook { get; set; } = new LocalSignIn("facebook");

    public static IAnalytics Analytics { get; set; } = new LocalAnalytics();

    public static IStore Store { get; set; } = new LocalStore();

    public static ICardService Card { get; set; } = new LocalCardService();

    static void Reset()
    {
        (Google, Facebook, Analytics) = (new LocalSignIn("google"), new LocalSignIn("facebook"), new LocalAnalytics());
        (Store, Card) = (new LocalStore(), new LocalCardService());
    }
}
