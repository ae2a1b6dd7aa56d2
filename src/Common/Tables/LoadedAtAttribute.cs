namespace Kelto;

/// <summary>States when the game loads a table. A table without this attribute is filled by the server, or loaded by the code that needs it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LoadedAtAttribute(LoadTime time) : Attribute
{
    public LoadTime Time => time;
}
