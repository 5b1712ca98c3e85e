#pragma once
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/song/SongEvents.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/liveopseventconfig.h"

namespace lumaro::logic {

class FeatureFlags;

enum class EventsTabRoosterType { None = 0, Daily = 1, Special = 2 };  // the badge on the events tab
struct LiveOpsEventSongExpiryInfo {
  DateTime StartShowingFromTime, ExpiryTime;
};

// An event that the player is in: what the profile knows of it, and the rules of its kind. Only what begins with Cmd_
// may change the profile.
class LiveOpsEvent : public Object {
 public:
  virtual void SetBaseData(model::BaseLiveOpsEventTO& record) { data = &record; }
  model::BaseLiveOpsEventTO& BaseData() const { return *data; }
  BaseLiveOpsEventTemplate& BaseTemplate() const { return *data->game(); }
  DateTime EventStartTime() const { return data->startTime(); }
  DateTime EventEndTime() const { return data->endTime(); }

  virtual bool CanPlayMore() const = 0;
  virtual bool CanEndEventNow() const { return EventEndTime() < time->Timestamp(); }
  virtual bool CanReceiveCheckpointRewards() const { return false; }  // beside the event's own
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
  virtual void AddTrackingData(Transaction& transaction) const;  // grants tell where they came from

  virtual void Cmd_EventStarted() = 0;
  virtual void Cmd_EventEnded() {}
  virtual void Cmd_SessionStarted() {}
  // A song that is played for this event. A refusal comes before anything has changed.
  virtual VexorResult CanStartSong(const config::BeatmapTemplate& song) const = 0;
  virtual void Cmd_OnSongStarted(SongStartedData& play) = 0;
  virtual void Cmd_OnSongEnded(SongCompletedData& play) = 0;
  virtual void Cmd_OnSongTimedOut() {}  // it was never finished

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
  // Throws InvalidCastError for a record or a row of another kind, so the two accessors below are safe.
  void SetBaseData(model::BaseLiveOpsEventTO& record) final {
    Cast<TTemplate>(record.game());
    LiveOpsEvent::SetBaseData(*Cast<TData>(&record));
  }
  TTemplate& Template() const { return static_cast<TTemplate&>(BaseTemplate()); }
  TData& Data() const { return static_cast<TData&>(BaseData()); }
};

// What the schedule and the start command need to know of a kind of event, before the player is in one.
class LiveOpsEventKind {
 public:
  virtual ~LiveOpsEventKind() = default;
  virtual const TypeInfo& TemplateType() const = 0;
  virtual Ref<LiveOpsEvent> Create(DiContainer& rules) const = 0;
  virtual Ptr<model::BaseLiveOpsEventTO> CreateBlankDataTO(DrovikRoot& root) const = 0;
  virtual bool FeatureFlagEnabled(const FeatureFlags& flags) const = 0;
  virtual bool RequiresSeasonActive() const = 0;
  virtual config::RequirementTemplate* Requirement(const GameConfig& config) const = 0;  // of all events of the kind
  // The game starts no event that has less time left.
  virtual TimeSpan GetMinTimeRequiredToStartEvent(const GameConfig& config) const = 0;
};
// none for one that this version does not know
const LiveOpsEventKind* FindLiveOpsEventKind(const BaseLiveOpsEventTemplate* event);

}  // namespace lumaro::logic
