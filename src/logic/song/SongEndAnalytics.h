#pragma once
#include "logic/RuleRecords.h"
#include "logic/Systems.h"

namespace lumaro::logic {

class IVexorAnalytics;
class LeaderboardNaming;
class UserGrades;
struct SongCompletedData;

// Reports the end of a play to analytics. RhythmGameEnded_VexorAuditCmd calls these functions in their order, because
// each event contains what the player owns at that moment. They do nothing while analytics are off.
class SongEndAnalytics final : public Object {
 public:
  void AddResult(const SongCompletedData& play) const;  // to play.BeatmapEndAnalyticEvent
  void TrackNewGrade(const SongCompletedData& play, const config::Grade& grade) const;
  void TrackOwnedSong(const SongCompletedData& play) const;  // its notes and touches; adds the new totals to the event
  void TrackEnd(const SongCompletedData& play) const;        // sends the event, to which other systems have added more

 private:
  void TrackTouchBugs(const SongCompletedData& play) const;
  void TrackKindsOfNotes(const SongCompletedData& play) const;

  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GameConfig> gameConfig;
  Inject<IVexorAnalytics> analytics;
  Inject<LeaderboardNaming> leaderboards;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserGrades> grades;
};

}  // namespace lumaro::logic
