#pragma once
#include "core/injection/SignalCommand.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"

namespace lumaro {

class BeatmapPlayer;
class MusicPlayer;

struct RhythmGameShared {
  // Sets up a beatmap and loads its music. If the music cannot be loaded, the song continues without it.
  static Task<> LoadAndSetupBeatmap(
      Ref<BeatmapInstance> beatmapInstance, Ref<BeatmapPlayer> beatmapPlayer,
      Ptr<config::BeatmapTemplate> beatmapTemplate, Ptr<config::BeatmapOverrideTemplate> beatmapOverrideTemplate,
      Ref<MusicPlayer> musicPlayer, BeatmapInstanceSetup beatmapInstanceSetup);
};

struct ChangeBeatmap_Event {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;
  Ptr<config::BeatmapOverrideTemplate> BeatmapOverrideTemplate;
};

// Replaces the beatmap on the existing track.
class ChangeBeatmap_Command final : public SignalCommand<ChangeBeatmap_Event> {
 public:
  void Execute(const ChangeBeatmap_Event& event) override { coroutineRunner->StartCoroutine(Change(event)); }

 private:
  Task<> Change(ChangeBeatmap_Event event);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<Signal<RhythmGameDataChange_Event>> rhythmGameDataChange;
};

}  // namespace lumaro
