namespace Engine;

/// <summary>
/// A record that content writes as a JSON file, column by column of its public fields. Colours and vectors stand there as in templates,
/// other assets by their key, or in their place if they are records, too. Where a field takes several types of records, each says in "record" which it is.
/// It is shared by all who load it, so nobody changes it.
/// </summary>
public abstract class DataAsset;
