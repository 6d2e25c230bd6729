#pragma warning disable
namespace Solmira.Game.BattleMeta.Campaign.Finish { }

namespace Solmira.Game.BattleMeta.Campaign.Map { }

namespace Solmira.Game.BattleMeta.Campaign.Team { }
