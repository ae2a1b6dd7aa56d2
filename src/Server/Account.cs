namespace Server;

/// <summary>All that the server remembers of its player. Whatever is public here is kept.</summary>
[Unbuilt]
public sealed class Account
{
    public int ID { get; set; }
}
