namespace Kelto;

/// <summary>A record that the server keeps under a number of its own.</summary>
public abstract class ModelBase
{
    public long ID;
}
