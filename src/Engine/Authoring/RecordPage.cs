namespace Engine;

/// <summary>
/// Base class of components whose template can also be loaded as a data asset (an object with settings): the file "Boulder.xml" gives the template "Boulder"
/// and the data asset "Boulder.asset".
/// </summary>
public abstract class RecordPage : Component
{
    /// <summary>Marks data assets in the catalog that are created from a template.</summary>
    public const string Details = "template";

    /// <summary>Creates the data asset. It may refer to objects of the template: the template stays loaded as long as the data asset.</summary>
    public abstract DataAsset MakeRecord();
}
