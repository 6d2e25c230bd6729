/*
 * Gives its node a plant with the next rig from the shared PlantVariants, and leads it through its
 * clips in one routine.
 */
namespace Solmira.Driving.Stages.Pots;

/// <summary>A pot whose plant sprouts, grows at a pace of its own and then sways.</summary>
internal sealed class PotViewBenchmark : Component
{
    private const float SPROUT_OVERLAP = 0.5f;

    protected override void OnStart()
    {
        var plant = new Skeleton { Rig = Runtime.Current.Get<PlantVariants>().Next() };
        Node.Add(new Node("Plant").With(plant));
        StartRoutine(Grow(plant));
    }

    private static IEnumerator<Wait> Grow(Skeleton plant)
    {
        // A sprout of 2 s is left after 1.5 s, so growing cuts in early; one of 0.5 s or less
        // isn't waited for.
        yield return Wait.Seconds(Math.Max(0, plant.Play("sprout").Clip.Duration - SPROUT_OVERLAP));
        var growth = plant.Play("grow");
        growth.TimeScale = Rng.Range(0.2f, 1.5f);
        // At a time scale of 0.5, a clip of 3 s takes 6 s.
        yield return Wait.Seconds(growth.Clip.Duration / growth.TimeScale);
        plant.Play("idle", loop: true);
    }
}
