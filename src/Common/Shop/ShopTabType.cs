namespace Kelto;

/// <summary>What is special about an article of a shop.</summary>
public enum ShopTabType { None, Period, Limited, Sale, New }
