namespace Engine;

/// <summary>
/// A record that content writes as a JSON file, column by column of its public fields. Colours and vectors stand there as in templates,
/// other assets by their key. It is shared by all who load it, so nobody changes it.
/// </summary>
public abstract class DataAsset;
