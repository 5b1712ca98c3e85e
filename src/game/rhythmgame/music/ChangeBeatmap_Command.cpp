#include "game/rhythmgame/music/ChangeBeatmap_Command.h"

#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

static constexpr int kMusicNotLoaded = 24;

Task<> RhythmGameShared::LoadAndSetupBeatmap(
    Ref<BeatmapInstance> beatmapInstance, Ref<BeatmapPlayer> beatmapPlayer,
    Ptr<config::BeatmapTemplate> beatmapTemplate, Ptr<config::BeatmapOverrideTemplate> beatmapOverrideTemplate,
    Ref<MusicPlayer> musicPlayer, BeatmapInstanceSetup beatmapInstanceSetup) {
  beatmapInstance->SetupWithBeatmap(beatmapTemplate.get(), beatmapOverrideTemplate.get(), beatmapInstanceSetup);
  beatmapPlayer->Setup(beatmapInstance);
  co_await musicPlayer->PrepareNextMusicCoroutine(
      beatmapTemplate->Song(), /*playImmediately=*/false, [](MusicPlayerDataLoadResult result) {
        if (!result.Success) Logger::ErrorCh("Audio", kMusicNotLoaded, result.Error);
      });
}

Task<> ChangeBeatmap_Command::Change(ChangeBeatmap_Event event) {
  co_await RhythmGameShared::LoadAndSetupBeatmap(
      beatmapInstance.get(), beatmapPlayer.get(), event.BeatmapTemplate, event.BeatmapOverrideTemplate,
      musicPlayer.get(), {});
  trackSplineBeatmapData->PopulateTrackSplineBeatmapData(*trackSplineData, *beatmapInstance);
  rhythmGameDataChange->Dispatch({trackSplineData.get(), trackSplineBeatmapData.get(), beatmapInstance.get()});
}

}  // namespace lumaro
