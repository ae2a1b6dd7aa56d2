namespace Kelto.DormScene;

/// <summary>What is special about an article of the furniture shop.</summary>
public enum ShopTabType { None, Period, Limited, Sale, New }
