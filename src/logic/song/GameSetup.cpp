#include "logic/song/GameSetup.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/platform/Text.h"

namespace lumaro::logic {

void GameSetup::GenerateNewPlayId() { PlayId = NewGuidText(); }

Ref<GameSetup> GameSetup::CreateSimple(
    config::BeatmapTemplate* beatmap, config::BeatmapOverrideTemplate* beatmapOverride,
    const FeatureFlags* featureFlags) {
  Ref<GameSetup> setup = New<GameSetup>();
  setup->BeatMap = beatmap;
  setup->BeatmapOverrideTemplate = beatmapOverride;
  setup->IsProMode = TestIsProMode(beatmap, featureFlags);
  setup->ActiveRenderSettings = {.RenderInteractions = true, .RenderCharacters = true, .RenderBackground = true};
  return setup;
}

Ref<GameSetup> GameSetup::CreateForTopOfFunnel(config::BeatmapTemplate* beatmap, const FeatureFlags* featureFlags) {
  Ref<GameSetup> setup = CreateSimple(beatmap, nullptr, featureFlags);
  setup->IsProMode = true;
  return setup;
}

void JoinEventOfSong(UserLiveOpsEvents& events, GameSetup& setup) {
  LiveOpsTotaliserEvent* event = events.FindEventAutoAssociatedToBeatmap(setup.BeatMap.get());
  if (!event || IsTotaliserComplete(*event)) return;
  setup.AssociatedLiveOpsEvent = &event->BaseTemplate();
  setup.PreferExitToPlaySongScreen = true;
}

}  // namespace lumaro::logic
