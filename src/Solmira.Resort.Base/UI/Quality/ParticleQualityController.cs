namespace Solmira.Resort.UI.Quality;

/// <summary>Thins out the particles of an endless effect on slower devices. An effect without a rate would get one.</summary>
internal sealed class ParticleQualityController : Component
{
    [Inject]
    private readonly IQuality m_quality = null!;

    private List<(ParticleEmitter Emitter, float DefaultRate)> m_particleSystemList = [];

    protected override void OnStart()
    {
        m_particleSystemList =
        [
            .. Node.FindAll<ParticleEmitter>(includeInactive: true).Select(emitter => (emitter, emitter.Rate)),
        ];
        Listen<OnQualityChangedSignal>(signal => Apply(signal.QualityData));
        Apply(m_quality.GetCurrentQualityData());
    }

    private void Apply(QualityTierData data)
    {
        foreach (var (emitter, rate) in m_particleSystemList)
            emitter.Rate = MathF.Max(data.ParticleEmissionPercentage * rate, 1);
    }
}
