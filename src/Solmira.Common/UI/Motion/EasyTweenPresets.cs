namespace Solmira.Common.UI.Motion;

/// <summary>Settings that several components share: each takes this very record, not a copy, whenever it plays.</summary>
public abstract record EasyTweenPreset<TData>(TData Data)
    where TData : EasyTweenData;

public sealed record EasyTweenFadePreset(EasyTweenFadeData Data) : EasyTweenPreset<EasyTweenFadeData>(Data);

public sealed record EasyTweenPositionPreset(EasyTweenPositionData Data) : EasyTweenPreset<EasyTweenPositionData>(Data);

public sealed record EasyTweenRotationPreset(EasyTweenRotationData Data) : EasyTweenPreset<EasyTweenRotationData>(Data);

public sealed record EasyTweenScalePreset(EasyTweenScaleData Data) : EasyTweenPreset<EasyTweenScaleData>(Data);
