namespace Solmira.Common.Tutorial.Spotlights;

internal enum VignetteAlpha
{
    Dark,
    Medium,
    Bright,
}

/// <summary>
/// Sets the numbers of the scene's <see cref="Vignette"/>. Setting them does not switch it on. Nothing calls this yet.
/// </summary>
internal sealed class VignetteManager(float[] alphas, Vignette vignette)
{
    public void SetVignette(float size, float alpha, float shape, float x, float y) =>
        vignette.SetVignetteVariables(size, shape, x, y, alpha);

    public void SetVignette(float size, VignetteAlpha alpha, float shape, float x, float y) =>
        SetVignette(size, GetVignetteAlpha((int)alpha), shape, x, y);

    public void HideVignette() => vignette.Enabled = false;

    public float GetVignetteAlpha(int index)
    {
        if (index >= 0 && index < alphas.Length)
            return alphas[index];
        Log.Error(
            "{VignetteManager} [GetVignetteAlpha] - "
                + (alphas is [] ? "alpha array is empty" : "index is out of range")
        );
        return alphas.FirstOrDefault(8);
    }
}
