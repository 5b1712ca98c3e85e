#pragma once
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/gameplay.fwd.h"
#include "model/config/onboarding.fwd.h"
#include "model/liveopseventconfig.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.fwd.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {

class FeatureFlags;
class UserLiveOpsEvents;

// Base class for the settings of a scene.
class BaseSetup : public Object {};

// The settings for one play of a song: the beatmap, the mode, and what follows. The menus create it, and the rhythm
// game reads it.
class GameSetup final : public BaseSetup {
 public:
  enum class GameBehaviour {
    Normal,
    StartAndAutoComplete,  // the song ends as soon as it starts
    AutoStart,             // skips the song's intro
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

  void GenerateNewPlayId();  // every attempt has its own id
  bool HasRhythmTutorial() const { return !RhythmTutorials.empty(); }
  bool TrackPerformanceAnalytics() const { return true; }
  bool RequiresTransition() const { return Behaviour != GameBehaviour::StartAndAutoComplete; }
  bool CanRetry() const { return !AssociatedLiveOpsEvent; }  // events count their attempts

  Ptr<config::BeatmapTemplate> BeatMap;
  Ptr<config::BeatmapOverrideTemplate> BeatmapOverrideTemplate;
  Ptr<model::BeatmapTO> BeatmapTO;  // the player's record for the beatmap; may be null
  std::string PlayId;
  bool IsProMode = false;
  GameBehaviour Behaviour = GameBehaviour::Normal;
  RenderSettings ActiveRenderSettings;
  std::vector<Ptr<config::RhythmTutorialTemplate>> RhythmTutorials;
  std::vector<Ptr<config::GameMutatorTemplate>> GameMutators;
  Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> TrackSkinOverride;  // replaces the player's own skin

  model::SongSelectSourceType SongSelectSource = model::SongSelectSourceType::Unknown;
  Ptr<liveopseventconfig::BaseLiveOpsEventTemplate> AssociatedLiveOpsEvent;
  Ptr<model::FriendBragTO> FriendBrag;  // the brag that this play answers

  Type GameOverFlowType = nullptr;  // the class of the song's IRhythmGameFlowListener; null for a normal play
  bool PreferExitToPlaySongScreen = false;
  bool HideExitDuringIntro = false;
  int ContinueScreenCountDownOverrideSec = 0;
};

// Assigns the song to the running event that it counts for, if there is one and it is not complete.
void JoinEventOfSong(UserLiveOpsEvents& events, GameSetup& setup);

}  // namespace lumaro::logic
