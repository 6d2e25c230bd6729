namespace Solmira.Common.Tutorial;

internal sealed record OnCompleteTutorialSignal(string TutorialName);

/// <summary>A tutorial has been started, and its first steps have run.</summary>
internal sealed record OnTutorialInitialized;
