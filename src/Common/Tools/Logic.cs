namespace Kelto;

/// <summary>How a condition of the tables compares.</summary>
public enum Logic
{
    Null, Greater, GreaterOrEquals, Equals, NotEquals, LessOrEquals, Less,
}
