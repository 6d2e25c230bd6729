namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>
/// Makes a figure flash within its outline, squash, or jump up and shiver. It runs on real time, so slow motion holds none.
/// </summary>
internal sealed class UnitFlinch(Visual figure, Vector2 restScale) : Component
{
    private const float FLASH_SECONDS = 0.08f;

    // Any stronger, and a boss under five heroes' blows is a white blot for much of the fight.
    private const float FLASH_STRENGTH = 0.45f;
    private const float SQUASH_SECONDS = 0.18f;
    private const float FRIGHT_SECONDS = 1.1f;
    private const float JUMP_SHARE = 0.3f;
    private const float JUMP_HEIGHT = 34;
    private const float SHIVER = 4;
    private static readonly Vector2 s_squashed = new(1.15f, 0.87f);

    private float m_flashLeft;
    private float m_squashLeft;
    private float m_frightLeft;
    private Vector2 m_restPlace;

    public void Flash()
    {
        m_flashLeft = FLASH_SECONDS;
        Squash();
    }

    public void Squash() => (m_squashLeft, Enabled) = (SQUASH_SECONDS, true);

    public void Startle() => (m_frightLeft, Enabled) = (FRIGHT_SECONDS, true);

    protected override void OnCreate() => m_restPlace = figure.Node.LocalPosition;

    protected override void OnLateUpdate()
    {
        var squash = MathX.Clamp01(m_squashLeft / SQUASH_SECONDS);
        figure.Node.LocalScale = restScale * Vector2.Lerp(Vector2.One, s_squashed, squash * squash);
        figure.OwnLook.Glare = m_flashLeft > 0 ? FLASH_STRENGTH : 0;
        figure.Node.LocalPosition = m_restPlace + Tremble(MathX.Clamp01(m_frightLeft / FRIGHT_SECONDS));
        Enabled = squash > 0 || m_frightLeft > 0;
        m_flashLeft -= Time.UnscaledDelta;
        m_squashLeft -= Time.UnscaledDelta;
        m_frightLeft -= Time.UnscaledDelta;
    }

    private static Vector2 Tremble(float left)
    {
        var jump = MathX.Clamp01((1 - left) / JUMP_SHARE);
        return BattleSpace.Pixels(
            SHIVER * left * MathF.Sin(left * 80),
            left > 0 ? 4 * jump * (1 - jump) * JUMP_HEIGHT : 0
        );
    }
}
