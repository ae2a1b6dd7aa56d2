namespace Kelto;

/// <summary>When the game loads a table. One without it is filled by the server, or loaded by whoever needs it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LoadedAtAttribute(LoadTime time) : Attribute
{
    public LoadTime Time => time;
}
