namespace Solmira.Common.UI.Motion;

/// <summary>Settings that several components share: each takes this very record, not a copy, whenever it plays.</summary>
public abstract record EasyTweenPreset<TData>(TData Data)
    where TData : EasyTweenData;

/// <summary>Nothing calls this yet.</summary>
public sealed record EasyTweenFadePreset(EasyTweenFadeData Data) : EasyTweenPreset<EasyTweenFadeData>(Data);

/// <summary>Nothing calls this yet.</summary>
public sealed record EasyTweenPositionPreset(EasyTweenPositionData Data) : EasyTweenPreset<EasyTweenPositionData>(Data);

/// <summary>Nothing calls this yet.</summary>
public sealed record EasyTweenRotationPreset(EasyTweenRotationData Data) : EasyTweenPreset<EasyTweenRotationData>(Data);

/// <summary>Nothing calls this yet.</summary>
public sealed record EasyTweenScalePreset(EasyTweenScaleData Data) : EasyTweenPreset<EasyTweenScaleData>(Data);
