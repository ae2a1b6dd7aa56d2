namespace Kelto;

/// <summary>Label of a shop item.</summary>
public enum ShopTabType { None, Period, Limited, Sale, New }
