#pragma once
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/profile/SongEvents.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.model/events.h"

namespace lumaro::logic {

class FeatureFlags;

enum class EventsTabRoosterType { None = 0, Daily = 1, Special = 2 };  // the badge on the events tab
struct LiveOpsEventSongExpiryInfo {
  DateTime StartShowingFromTime, ExpiryTime;
};

// Base class of an event that the player takes part in: the event's data in the profile, and the rules for its kind.
// Only functions with the prefix Cmd_ may change the profile.
class LiveOpsEvent : public Object {
 public:
  virtual void SetBaseData(model::BaseLiveOpsEventTO& record) { data = &record; }
  model::BaseLiveOpsEventTO& BaseData() const { return *data; }
  BaseLiveOpsEventTemplate& BaseTemplate() const { return *data->game(); }
  DateTime EventStartTime() const { return data->startTime(); }
  DateTime EventEndTime() const { return data->endTime(); }

  virtual bool CanPlayMore() const = 0;
  virtual bool CanEndEventNow() const { return EventEndTime() < time->Timestamp(); }
  virtual bool CanReceiveCheckpointRewards() const { return false; }  // besides the event's own rewards
  virtual std::optional<LiveOpsEventSongExpiryInfo> GetSongPlayExpiryInfo() const { return {}; }
  virtual bool IsBoosted() const { return false; }

  virtual assets::EngineAsset* ListElementAsset() const = 0;
  virtual assets::EngineAsset* SongIntroOverlayAsset() const = 0;
  virtual assets::EngineAsset* PlaySongScreenWidgetAsset() const { return nullptr; }
  virtual int DisplaySortOrder() const { return 0; }
  virtual EventsTabRoosterType GetEventTabRoosterType() const = 0;
  virtual const char* AnalyticsType() const = 0;
  virtual void AddAnalytics(VexorAnalyticEvent& event) const {
    event.Add(AnalyticsNames::live_event_id, BaseTemplate().id).Add(AnalyticsNames::live_event_type, AnalyticsType());
  }
  virtual void AddTrackingData(Transaction& transaction) const;  // adds the source of a grant

  virtual void Cmd_EventStarted() = 0;
  virtual void Cmd_EventEnded() {}
  virtual void Cmd_SessionStarted() {}
  // For a song that is played for this event. It must refuse before anything has changed.
  virtual VexorResult CanStartSong(const config::BeatmapTemplate& song) const = 0;
  virtual void Cmd_OnSongStarted(SongStartedData& play) = 0;
  virtual void Cmd_OnSongEnded(SongCompletedData& play) = 0;
  virtual void Cmd_OnSongTimedOut() {}  // the song was never finished

  RoosterQuery GetStartedRoosterQuery() const { return RoosterFor("es_"); }
  RoosterQuery GetCompleteNotSeenRoosterQuery() const { return RoosterFor("ecns_"); }
  static RoosterQuery GetAnyStartedRoosterWildcardQuery() { return {"es_", /*OpenEnded=*/true}; }
  static RoosterQuery GetAnyCompleteNotSeenRoosterWildcardQuery() { return {"ecns_", /*OpenEnded=*/true}; }

 protected:
  Inject<VantorTime> time;

 private:
  RoosterQuery RoosterFor(const char* what) const {
    return {Concat(what, BaseTemplate().id, "_", EventEndTime().UnixMilliseconds())};
  }
  Ptr<model::BaseLiveOpsEventTO> data;
};

template <class TTemplate, class TData>
class LiveOpsEventOf : public LiveOpsEvent {
 public:
  // Throws InvalidCastError for a record or a row of another kind. So the casts in the next two functions are safe.
  void SetBaseData(model::BaseLiveOpsEventTO& record) final {
    Cast<TTemplate>(record.game());
    LiveOpsEvent::SetBaseData(*Cast<TData>(&record));
  }
  TTemplate& Template() const { return static_cast<TTemplate&>(BaseTemplate()); }
  TData& Data() const { return static_cast<TData&>(BaseData()); }
};

// The properties of a kind of event that are needed before the player takes part: for the schedule and the start
// command.
class LiveOpsEventKind {
 public:
  virtual ~LiveOpsEventKind() = default;
  virtual const TypeInfo& TemplateType() const = 0;
  virtual const TypeInfo& DataType() const = 0;  // of the record in the profile
  virtual Ref<LiveOpsEvent> Create(DiContainer& rules) const = 0;
  virtual Ptr<model::BaseLiveOpsEventTO> CreateBlankDataTO(DrovikRoot& root) const = 0;
  virtual bool FeatureFlagEnabled(const FeatureFlags& flags) const = 0;
  virtual bool RequiresSeasonActive() const = 0;
  virtual config::RequirementTemplate* Requirement(const GameConfig& config) const = 0;  // for all events of this kind
  virtual config::RequirementTemplate* RequirementOf(const BaseLiveOpsEventTemplate&) const { return nullptr; }
  // The length of the rounds in which the event repeats, or 0 if it does not repeat.
  virtual TimeSpan RoundOf(const BaseLiveOpsEventTemplate&) const { return {}; }
  // The game does not start an event with less remaining time.
  virtual TimeSpan GetMinTimeRequiredToStartEvent(const GameConfig& config) const = 0;
};
// Null for a kind that this version does not know.
const LiveOpsEventKind* FindLiveOpsEventKind(const BaseLiveOpsEventTemplate* event);

}  // namespace lumaro::logic
