#pragma once
#include "core/tasks/TaskRunner.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class LoadingScreenController;

// The loading screen before a song. It shows the song, and some of them change smoothly into it.
class SongLoadingScreen final : public Object {
 public:
  // The song appears as soon as the screen exists, even before it is fully visible. This replaces another loading
  // screen, except for that of the questionnaire, which leads into the first song.
  Task<> Show(Ptr<config::BeatmapTemplate> beatmap);
  // Tells the screen the track's accuracy target and the position of the HUD.
  Task<> MatchSong(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreenController;
};

}  // namespace lumaro
