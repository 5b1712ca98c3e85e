#pragma once
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"
#include "model/liveopseventconfig.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class FeatureFlags;

// What a scene of play is told before it begins.
class BaseSetup : public Object {};

// One play of a song: which beatmap, in which mode, and what follows it. The menus fill it, the rhythm game reads it.
class GameSetup final : public BaseSetup {
 public:
  enum class GameBehaviour {
    Normal,
    StartAndAutoComplete,  // over as soon as it begins
    AutoStart,             // without the song's intro
  };
  struct RenderSettings {
    bool RenderInteractions = false;
    bool RenderCharacters = false;
    bool RenderBackground = false;
  };

  GameSetup() { GenerateNewPlayId(); }
  static Ref<GameSetup> CreateSimple(config::BeatmapTemplate* beatmap, config::BeatmapOverrideTemplate* beatmapOverride,
                                     const FeatureFlags* featureFlags);
  static Ref<GameSetup> CreateForTopOfFunnel(config::BeatmapTemplate* beatmap, const FeatureFlags* featureFlags);

  void GenerateNewPlayId();  // every attempt has its own
  bool HasRhythmTutorial() const { return !RhythmTutorials.empty(); }
  bool TrackPerformanceAnalytics() const { return true; }
  bool RequiresTransition() const { return Behaviour != GameBehaviour::StartAndAutoComplete; }
  bool CanRetry() const { return !AssociatedLiveOpsEvent; }  // an event counts its attempts

  Ptr<config::BeatmapTemplate> BeatMap;
  Ptr<config::BeatmapOverrideTemplate> BeatmapOverrideTemplate;
  Ptr<model::BeatmapTO> BeatmapTO;  // the player's record of it, when there is one
  std::string PlayId;
  bool IsProMode = false;
  GameBehaviour Behaviour = GameBehaviour::Normal;
  RenderSettings ActiveRenderSettings;
  std::vector<Ptr<config::RhythmTutorialTemplate>> RhythmTutorials;
  std::vector<Ptr<config::GameMutatorTemplate>> GameMutators;
  Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> TrackSkinOverride;  // in place of the player's own

  model::SongSelectSourceType SongSelectSource = model::SongSelectSourceType::Unknown;
  Ptr<liveopseventconfig::BaseLiveOpsEventTemplate> AssociatedLiveOpsEvent;
  Ptr<model::FriendBragTO> FriendBrag;  // that the play answers

  Type GameOverFlowType = nullptr;  // the class of the song's IRhythmGameFlowListener; none: an ordinary play
  bool PreferExitToPlaySongScreen = false;
  bool HideExitDuringIntro = false;
  int ContinueScreenCountDownOverrideSec = 0;
};

}  // namespace lumaro::logic
