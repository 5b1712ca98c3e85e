#include "logic/liveevents/LiveOpsEvent.h"

#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/transactions/Transaction.h"
#include "model/config/game.h"

namespace lumaro::logic {

void LiveOpsEvent::AddTrackingData(Transaction& transaction) const {
  model::LiveEventTransactionTrackingTO& tracking = transaction.GetOrCreateLiveEventTrackingData();
  tracking.event_id = BaseTemplate().id;
  tracking.event_type = AnalyticsType();
}

template <class TEvent> static Ref<LiveOpsEvent> Create(DiContainer& rules) { return rules.Create<TEvent>(); }
template <class TData> static Ptr<model::BaseLiveOpsEventTO> CreateData(DrovikRoot& root) { return New<TData>(root); }
static const config::ShuffleLiveOpsEventSettings* ShuffleSettings(const GameConfig& config) {
  return config.LiveOpsEventSettings ? config.LiveOpsEventSettings->shuffleEvt.get() : nullptr;
}

const LiveOpsEventKind* FindLiveOpsEventKind(const BaseLiveOpsEventTemplate* event) {
  static const LiveOpsEventKind kKinds[] = {
      {&liveopseventconfig::LiveOpsSongShuffleEventTemplate::info, Create<LiveOpsSongShuffleEvent>,
       CreateData<model::LiveOpsSongShuffleEventTO>,
       [](const FeatureFlags& flags) { return flags.LiveOpsTotaliserEvent(); }, /*RequiresSeasonActive=*/true,
       [](const GameConfig& config) {
         return ShuffleSettings(config) ? ShuffleSettings(config)->requirement.get() : nullptr;
       },
       [](const GameConfig& config) {
         return ShuffleSettings(config) ? ShuffleSettings(config)->preventStartingNearEndDuration() : TimeSpan();
       }},
      {&liveopseventconfig::LiveOpsLeaderboardEventTemplate::info, Create<LiveOpsLeaderboardEvent>,
       CreateData<model::LiveOpsLeaderboardEventTO>,
       [](const FeatureFlags& flags) { return flags.SongLeaderboardLiveOpsEventEnabled(); },
       /*RequiresSeasonActive=*/true,
       [](const GameConfig& config) {
         return config.LiveOpsLeaderboardEventSettings
                    ? config.LiveOpsLeaderboardEventSettings->requirement.get()
                    : nullptr;
       },
       [](const GameConfig&) { return TimeSpan::FromMilliseconds(120'000); }},
      {&liveopseventconfig::LiveOpsTotaliserEventTemplate::info, Create<LiveOpsTotaliserEvent>,
       CreateData<model::LiveOpsTotaliserEventTO>,
       [](const FeatureFlags& flags) { return flags.LiveOpsTotaliserEvent(); }, /*RequiresSeasonActive=*/false,
       [](const GameConfig& config) {
         return config.LiveOpsTotaliserEventSettings
                    ? config.LiveOpsTotaliserEventSettings->requirement.get()
                    : nullptr;
       },
       [](const GameConfig&) { return TimeSpan::FromMilliseconds(180'000); }},
  };
  for (const LiveOpsEventKind& kind : kKinds)
    if (event && kind.TemplateType == &event->Type()) return &kind;
  return nullptr;
}

}  // namespace lumaro::logic
