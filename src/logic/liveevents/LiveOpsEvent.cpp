#include "logic/liveevents/LiveOpsEvent.h"

#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/game.h"
#include "model/vantor.model/events.h"

namespace lumaro::logic {

void LiveOpsEvent::AddTrackingData(Transaction& transaction) const {
  model::LiveEventTransactionTrackingTO& tracking = transaction.GetOrCreateLiveEventTrackingData();
  tracking.event_id = BaseTemplate().id;
  tracking.event_type = AnalyticsType();
}

namespace {

template <class TTemplate, class TData, class TEvent> class KindOf : public LiveOpsEventKind {
  const TypeInfo& TemplateType() const final { return TTemplate::info; }
  const TypeInfo& DataType() const final { return TData::info; }
  Ref<LiveOpsEvent> Create(DiContainer& rules) const final { return rules.Create<TEvent>(); }
  Ptr<model::BaseLiveOpsEventTO> CreateBlankDataTO(DrovikRoot& root) const final { return New<TData>(root); }
};

class ShuffleKind final
    : public KindOf<liveopseventconfig::LiveOpsSongShuffleEventTemplate, model::LiveOpsSongShuffleEventTO,
                    LiveOpsSongShuffleEvent> {
  // The shuffle event has no flag of its own.
  bool FeatureFlagEnabled(const FeatureFlags& flags) const override { return flags.LiveOpsTotaliserEvent(); }
  bool RequiresSeasonActive() const override { return true; }
  config::RequirementTemplate* Requirement(const GameConfig& config) const override {
    return Settings(config) ? Settings(config)->requirement.get() : nullptr;
  }
  TimeSpan GetMinTimeRequiredToStartEvent(const GameConfig& config) const override {
    return Settings(config) ? Settings(config)->preventStartingNearEndDuration() : TimeSpan();
  }
  TimeSpan RoundOf(const BaseLiveOpsEventTemplate& event) const override {
    const TimeSpan round = Cast<const liveopseventconfig::LiveOpsSongShuffleEventTemplate>(&event)->repeatDuration();
    return round > TimeSpan::FromMinutes(1) ? round : TimeSpan();
  }
  static const config::ShuffleLiveOpsEventSettings* Settings(const GameConfig& config) {
    return config.LiveOpsEventSettings ? config.LiveOpsEventSettings->shuffleEvt.get() : nullptr;
  }
};

class LeaderboardKind final
    : public KindOf<liveopseventconfig::LiveOpsLeaderboardEventTemplate, model::LiveOpsLeaderboardEventTO,
                    LiveOpsLeaderboardEvent> {
  bool FeatureFlagEnabled(const FeatureFlags& flags) const override {
    return flags.SongLeaderboardLiveOpsEventEnabled();
  }
  bool RequiresSeasonActive() const override { return true; }
  config::RequirementTemplate* Requirement(const GameConfig& config) const override {
    return config.LiveOpsLeaderboardEventSettings ? config.LiveOpsLeaderboardEventSettings->requirement.get() : nullptr;
  }
  config::RequirementTemplate* RequirementOf(const BaseLiveOpsEventTemplate& event) const override {
    return Cast<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event)->requirement.get();
  }
  TimeSpan GetMinTimeRequiredToStartEvent(const GameConfig&) const override { return TimeSpan::FromMinutes(2); }
};

class TotaliserKind final
    : public KindOf<liveopseventconfig::LiveOpsTotaliserEventTemplate, model::LiveOpsTotaliserEventTO,
                    LiveOpsTotaliserEvent> {
  bool FeatureFlagEnabled(const FeatureFlags& flags) const override { return flags.LiveOpsTotaliserEvent(); }
  bool RequiresSeasonActive() const override { return false; }
  config::RequirementTemplate* Requirement(const GameConfig& config) const override {
    return config.LiveOpsTotaliserEventSettings ? config.LiveOpsTotaliserEventSettings->requirement.get() : nullptr;
  }
  config::RequirementTemplate* RequirementOf(const BaseLiveOpsEventTemplate& event) const override {
    return Cast<const liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event)->requirement.get();
  }
  TimeSpan GetMinTimeRequiredToStartEvent(const GameConfig&) const override { return TimeSpan::FromMinutes(3); }
};

}  // namespace

const LiveOpsEventKind* FindLiveOpsEventKind(const BaseLiveOpsEventTemplate* event) {
  static const ShuffleKind kShuffle;
  static const LeaderboardKind kLeaderboard;
  static const TotaliserKind kTotaliser;
  static const LiveOpsEventKind* const kKinds[] = {&kShuffle, &kLeaderboard, &kTotaliser};
  for (const LiveOpsEventKind* kind : kKinds)
    if (event && &kind->TemplateType() == &event->Type()) return kind;
  return nullptr;
}

}  // namespace lumaro::logic
