namespace Solmira.Resort.UI.Widgets;

/// <summary>Sparkles wherever the pointer goes down.</summary>
internal sealed class TapParticle(ParticleEmitter sparks) : Component
{
    /// <summary>The camera size for which the sparks are measured. They are scaled to look the same at any other.</summary>
    private const float USUAL_ZOOM = 5.4f;

    public static Node Template()
    {
        var sparks = new ParticleEmitter
        {
            Sprites = [Art.Get("effects/glint")],
            SortingLayer = SortingLayers.FEEDBACK,
            PlayOnEnable = false,
            UnscaledTime = true,
            Burst = 7,
            Duration = 0.1f,
            Lifetime = (0.3f, 0.45f),
            Speed = (160, 300),
            Drag = 4,
            Size = (22, 38),
            Spin = (-200, 200),
            EndScale = 0.3f,
            StartColor = Theme.Reward.Light,
        };
        return new Node(nameof(TapParticle)).With(sparks, new TapParticle(sparks));
    }

    protected override void OnLateUpdate()
    {
        if (!Pointer.WentDown || Camera.Main is not { } camera)
            return;
        Node.Position = camera.ScreenToWorld(Pointer.Position);
        Node.LocalScale = new(camera.Size / USUAL_ZOOM);
        sparks.Clear();
        sparks.Play();
    }
}
