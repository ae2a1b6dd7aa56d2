namespace Kelto;

/// <summary>How a condition in a table compares two values.</summary>
public enum Logic
{
    Null, Greater, GreaterOrEquals, Equals, NotEquals, LessOrEquals, Less,
}
