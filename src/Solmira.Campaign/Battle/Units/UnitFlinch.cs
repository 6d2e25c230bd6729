namespace Solmira.Campaign.Battle.Units;

/// <summary>Makes a figure flash within its outline, and squash. It runs on real time, so slow motion holds neither.</summary>
internal sealed class UnitFlinch(Visual figure, Vector2 restScale) : Component
{
    private const float FLASH_SECONDS = 0.08f;

    // Any stronger, and a boss under five heroes' blows is a white blot for much of the fight.
    private const float FLASH_STRENGTH = 0.45f;
    private const float SQUASH_SECONDS = 0.18f;
    private static readonly Vector2 s_squashed = new(1.15f, 0.87f);

    private float m_flashLeft;
    private float m_squashLeft;

    public void Flash()
    {
        m_flashLeft = FLASH_SECONDS;
        Squash();
    }

    public void Squash() => (m_squashLeft, Enabled) = (SQUASH_SECONDS, true);

    protected override void OnLateUpdate()
    {
        var squash = MathX.Clamp01(m_squashLeft / SQUASH_SECONDS);
        figure.Node.LocalScale = restScale * Vector2.Lerp(Vector2.One, s_squashed, squash * squash);
        figure.OwnLook.Glare = m_flashLeft > 0 ? FLASH_STRENGTH : 0;
        Enabled = squash > 0;
        m_flashLeft -= Time.UnscaledDelta;
        m_squashLeft -= Time.UnscaledDelta;
    }
}
