using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Buildings.Behaviours;

/// <summary>Answers a tap with a sound, at most once a second.</summary>
internal abstract class SoundBuildingBehaviour(string sound) : BuildingBehaviourBase
{
    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private bool m_isPlayingSound;

    public override void OnViewClick(Vector2 position)
    {
        PlaySound();
        ShowUnlockFeatureFloatText();
    }

    protected void PlaySound()
    {
        if (m_isPlayingSound)
            return;
        m_audioManager.PostEvent(sound, m_audioManager.Node);
        m_isPlayingSound = true;
        Tween.After(1, () => m_isPlayingSound = false).Unscaled();
    }
}

internal sealed class HousingBuildingBehaviour() : SoundBuildingBehaviour("play_housing_click");

internal sealed class AttractionBuildingBehaviour() : SoundBuildingBehaviour("play_attractions_click");

internal sealed class DecorationBuildingBehaviour() : SoundBuildingBehaviour("play_decoration_click"), IOnLoadComplete
{
    private bool m_isStreet;

    public void OnLoadComplete() => m_isStreet = Building.ModelKey.Contains(BuildingView.STREET_MODEL_KEY);

    public override void OnViewClick(Vector2 position)
    {
        if (!m_isStreet)
            PlaySound();
    }
}
