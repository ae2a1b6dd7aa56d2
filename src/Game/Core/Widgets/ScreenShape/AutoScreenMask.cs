namespace Kelto;

/// <summary>Covers the areas of the screen outside the game picture with four bars, one at each edge.</summary>
public sealed class AutoScreenMask : Component
{
    [Authored] public RectTransform m_rectT_L = null!, m_rectT_R = null!, m_rectT_T = null!, m_rectT_B = null!;

    public void SetupMask(Vector2 i_gameResolution)
    {
        var margin = Vector2.Max(Object.Rect.Size - i_gameResolution, Vector2.Zero) / 2;
        m_rectT_L.Width = m_rectT_R.Width = margin.X;
        m_rectT_T.Height = m_rectT_B.Height = margin.Y;
    }
}
