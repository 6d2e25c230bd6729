namespace Solmira.Common.Tutorial;

/// <summary>From now on only what the tutorial points at may be touched. Often fired several times in a row.</summary>
public sealed class OnTutorialLockSignal;

/// <summary>Everything may be touched again.</summary>
public sealed class OnTutorialUnlockSignal;
