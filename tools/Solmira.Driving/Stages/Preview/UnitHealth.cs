/*
 * Keeps a health value that is filled on start and reduced by hits down to zero, and tells
 * subscribers of each write.
 */
namespace Solmira.Driving.Stages.Preview;

/// <summary>The health of a practice dummy.</summary>
internal sealed class UnitHealth(float maxHealth = 10000) : Component
{
    public event Action? Changed;

    public float CurrentHealth { get; private set; }

    public void TakeDamage(float damage) => SetHealth(MathF.Max(0, CurrentHealth - damage));

    protected override void OnStart() => SetHealth(maxHealth);

    private void SetHealth(float health)
    {
        // Set before the event, so handlers read the new value.
        CurrentHealth = health;
        Changed?.Invoke();
    }
}
