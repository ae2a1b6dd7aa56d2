namespace RTE;

/// <summary>Particles and when they begin.</summary>
public class ParticleMovement
{
    public float startTime;
    public ParticleSystem? particleSystem;
    public bool isPlay;
}
