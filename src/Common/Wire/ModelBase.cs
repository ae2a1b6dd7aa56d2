namespace Kelto;

/// <summary>Base class of records to which the server assigns an ID.</summary>
public abstract class ModelBase
{
    public long ID;
}
