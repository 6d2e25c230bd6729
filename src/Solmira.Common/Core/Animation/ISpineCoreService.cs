namespace Solmira.Common.Core.Animation;

/// <summary>Plays clips on skeletons and changes their speeds. A layer is a track's number.</summary>
public interface ISpineCoreService
{
    void PlayAnimation(
        Skeleton? entity,
        string animationToPlay,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    );

    /// <summary>Plays at once, or queues behind a current entry that is processed or has the same name.</summary>
    void PlayAnimationWithSpeed(
        Skeleton? entity,
        string animationToPlay,
        float timescaleSpeed,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    );

    void ForcePlayAnimation(
        Skeleton? entity,
        string animationToPlay,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    );

    /// <summary>Plays at once, and ends all of the skeleton's processing.</summary>
    void ForcePlayAnimationWithSpeed(
        Skeleton? entity,
        string animationToPlay,
        float timeScaleSpeed,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    );

    void EnqueueAnimation(
        Skeleton? entity,
        string animationToPlay,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0,
        int delay = 0
    );

    /// <summary>Queues a clip, unless it is looping on the layer already.</summary>
    void EnqueueAnimationWithSpeed(
        Skeleton? entity,
        string animationToPlay,
        float timeScaleSpeed,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0,
        int delay = 0
    );

    void SetEntityAnimationSpeed(Skeleton? entity, float speed);

    void ResetEntityAnimationSpeed(Skeleton? entity);

    void SetCurrentAnimationSpeed(Skeleton? entity, float speed, int animationLayerIndex = 0);

    void ResetCurrentAnimationSpeed(Skeleton? entity, int animationLayerIndex = 0);

    /// <summary>A clip's length in seconds; 0 if the skeleton lacks it.</summary>
    float GetAnimationTime(Skeleton? entity, string animation);
}
