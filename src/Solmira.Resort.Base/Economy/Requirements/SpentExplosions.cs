namespace Solmira.Resort.Economy.Requirements;

/// <summary>The feedback for something that has been paid. Like that for a reward, it is over at once.</summary>
internal static class SpentExplosions
{
    extension(ExplosionService service)
    {
        public void DoItemSpentExplosion(
            ItemRequirement itemRequirement,
            Node? target,
            Action? finishAnimationCallback = null,
            Action? finishElementCallback = null,
            Action? finishAllExplosionCallback = null,
            Node? overrideOrigin = null,
            Vector2? overrideTargetPosition = null
        ) => service.Finish(finishAnimationCallback, finishElementCallback, finishAllExplosionCallback);

        public void DoItemSpentExplosion(
            IEnumerable<Requirement> requirements,
            Node? target,
            Action? finishAnimationCallback = null,
            Action? finishElementCallback = null,
            Action? finishAllExplosionCallback = null,
            Node? overrideOrigin = null,
            Vector2? overrideTargetPosition = null
        ) => service.Finish(finishAnimationCallback, finishElementCallback, finishAllExplosionCallback);
    }
}
