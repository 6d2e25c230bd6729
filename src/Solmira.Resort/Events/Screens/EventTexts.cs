using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Screens;

/// <summary>What the events' screens, icons and banner say alike.</summary>
internal static class EventTexts
{
    extension(I18N i18N)
    {
        public string NameOf(IEvent one) => i18N.Get($"screen.event.{one.Data.Id}.name");

        public string SeasonOf(IEvent one) => i18N.Get($"screen.event.{one.Data.Id}.season_key");

        public string TimeLeftOf(IEvent one, DateTime now) =>
            one.DateRange.End > now ? (one.DateRange.End - now).FormatTimeWithZeros() : i18N.Get("word.finished");

        /// <param name="part">"title" or "description".</param>
        public string HelpOf(IEventModule module, string part) =>
            i18N.GetOrDefault($"events.modules.{module.Data.Id}.{part}", i18N.Get($"events.modules.fallback.{part}"));
    }
}
