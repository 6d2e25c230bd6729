namespace Solmira.Common.UI.Screens;

public sealed record OnScreenBeforeShowSignal(IUIScreen Screen);

public sealed record OnScreenAfterShowSignal(IUIScreen Screen);

public sealed record OnScreenRefreshedSignal(IUIScreen Screen);

public sealed record OnScreenBeforeHideSignal(IUIScreen Screen);

public sealed record OnScreenAfterHideSignal(IUIScreen Screen);

/// <summary>The player closes a screen by hand, so that what it has said no longer matters.</summary>
public sealed class OnScreenLeftSignal;

/// <summary>The back key went down. Listeners see the stack before the top screen is closed.</summary>
public sealed class OnEscapeButtonPressed;

public sealed class OnSafeAreaChangedSignal;
