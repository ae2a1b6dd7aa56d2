namespace Engine;

/// <summary>At the root of a template it makes a record of the objects there: "Boulder.xml" is then also the record "Boulder.asset".</summary>
public abstract class RecordPage : Component
{
    /// <summary>What the catalog says of a record that is made of a template.</summary>
    public const string Details = "template";

    /// <summary>The record may refer to the objects of the template, which lives as long.</summary>
    public abstract DataAsset MakeRecord();
}
