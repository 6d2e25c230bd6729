namespace Solmira.Common.Tutorial;

internal sealed record OnCompleteTutorialSignal(string TutorialName);

/// <summary>A tutorial has been started, and its first steps have run.</summary>
internal sealed record OnTutorialInitialized;

/// <summary>Asks for the conversations that waited for the end of the tutorials. Nothing calls this yet.</summary>
internal sealed record OnShowDialogAfterLastTutorialSignal;

/// <summary>Asks for a vignette to be shown or taken away. Nothing calls this yet.</summary>
internal sealed record OnHandleVignetteSignal(
    bool ShowVignette,
    Vector2 Position = default,
    bool IsRounded = false,
    float Intensity = 0,
    float Smoothness = 0
);
