/*
 * Combines feature flags, developer settings, the game config and the game setup into answers
 * about how notes behave and look. OnInjected determines the kind of beatmap and picks the
 * matching interaction set once, while the other functions here read flags, settings and config at
 * each call. The colour functions try several sources in a fixed order and end at the checkpoint
 * outline colour of the song.
 */
#include "game/rhythmgame/notes/GameInteractionData.h"

#include "engine/render/Screen.h"
#include "game/config/DeveloperSettings.h"
#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/SongFlags.h"
#include "logic/song/GameSetup.h"
#include "model/config/events.h"
#include "model/config/gameplay.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

void GameInteractionData::OnInjected() {
  // This is the only place that sets isDeluxeMode, so it must run before anything asks for the
  // deluxe look.
  isDeluxeMode = logic::GetBeatmapType(gameSetup->BeatMap.get()) == config::BeatmapVariantType::Promode;
  // Without GameplayAssets no set is chosen and currentInteractionSet stays as it was.
  if (const auto& assets = gameConfig->GameplayAssets)
    currentInteractionSet = isDeluxeMode ? assets->deluxeInteractions() : assets->standardInteractions();
}

bool GameInteractionData::ApplyTouchTimestampOffsets() const {
  // The feature flag turns this on and the developer setting can only turn it off again. With the
  // flag off, the result is false whatever the setting says.
  return logic::SongFlags(*featureFlags).ApplyTouchTimestampOffsets() &&
         !developerSettings->Debug_TouchTimestampOffsetBugFixForceDisable.Value();
}
bool GameInteractionData::EnableTapBelowFix() const {
  return logic::SongFlags(*featureFlags).EnableTapBelowFix() &&
         !developerSettings->Debug_TapBelowBugFixForceDisable.Value();
}
// EnableTapBelowLogic is also true when only this flag is set, so the logic can run for the log
// while EnableTapBelowFix returns false.
bool GameInteractionData::LogTapBelowBug() const { return logic::SongFlags(*featureFlags).LogTapBelowBug(); }
bool GameInteractionData::EnableSingleTouchCanClaimAdjacentInteraction() const {
  return logic::SongFlags(*featureFlags).EnableSingleTouchCanClaimAdjacentInteraction() &&
         !developerSettings->Debug_SingleTouchMultiClaimBugFixForceDisable.Value();
}
float GameInteractionData::TapBelowLenientScoringSizeOffset() const {
  return gameConfig->TopOfFunnelConfig->TapBelowLenientScoringSizeOffset;
}
bool GameInteractionData::HoldScoreFix() const { return logic::SongFlags(*featureFlags).HoldScoreFix(); }
bool GameInteractionData::HoldScoreLenientEndFix() const {
  return logic::SongFlags(*featureFlags).HoldScoreLenientEndFix() &&
         !developerSettings->Debug_HoldScoreLenientEndFixForceDisable.Value();
}
bool GameInteractionData::HoldScoreOnlyTickWhenTouchingFix() const {
  return logic::SongFlags(*featureFlags).HoldScoreOnlyTickWhenTouchingFix();
}
bool GameInteractionData::HoldScoreGiveAllAtEndFix() const {
  return logic::SongFlags(*featureFlags).HoldScoreGiveAllAtEndFix();
}
bool GameInteractionData::HoldScoreDisregardExpiredPointsOnTouch() const {
  return logic::SongFlags(*featureFlags).HoldScoreDisregardExpiredPointsOnTouch();
}
bool GameInteractionData::HoldSwipeBugFix() const {
  // Unlike the ForceDisable settings above, this setting must be true as well.
  // HoldSwipesAlwaysPerfectPlus works the same way.
  return logic::SongFlags(*featureFlags).HoldSwipeBugFix() &&
         developerSettings->DebugSettings_HoldSwipeBugFixEnabled.Value();
}
bool GameInteractionData::HoldSwipesAlwaysPerfectPlus() const {
  return logic::SongFlags(*featureFlags).HoldSwipesAlwaysPerfectPlus() &&
         developerSettings->DebugSettings_HoldSwipesAreAlwaysPerfectEnabled.Value();
}

bool GameInteractionData::TriggerHapticOnHoldStart() const {
  return developerSettings->DebugSettings_TriggerHapticOnHoldStart.Value();
}
bool GameInteractionData::DisplayCheckpointSpriteOnHolds() const {
  return developerSettings->DisplayCheckpointSpriteOnHolds.Value();
}
bool GameInteractionData::GenerousTapAreas() const { return developerSettings->GenerousTapAreas.Value(); }
SwitchHoldLaneClampType GameInteractionData::SwitchHoldLaneClampType() const {
  return developerSettings->DebugSettings_SwitchHoldLaneClampType.Value();
}
float GameInteractionData::DisplaySwitchHoldIntermediateBeatCountMultiplier() const {
  return developerSettings->DebugSettings_SwitchHoldIntermediateBeatCountMultiplier.Value();
}
bool GameInteractionData::UseBasicSwitchHoldVisuals() const {
  // The injection of featureScaling is optional. Without it, the basic visuals are used.
  return !featureScaling || featureScaling->UseBasicSwitchHoldVisuals();
}

float GameInteractionData::ScreenDpi() const {
  float dpi = Screen::Dpi();
  // Swipe lengths need a positive density, so 0 or less is replaced: 0 gives 150, while 320 stays
  // 320.
  return dpi > 0 ? dpi : 150;
}

bool GameInteractionData::UseDeluxeInteractionGoldRim() const {
  const auto& visuals = gameConfig->TopOfFunnelConfig->DeluxeModeVisualSettings;
  // The settings object may be null, so it is tested before its field is read. Without it there is
  // no gold rim, even in deluxe mode.
  return isDeluxeMode && visuals && visuals->DeluxeModeSwitchHoldsHaveGoldRim;
}
bool GameInteractionData::UseDeluxeGoldSkin() const {
  const auto& visuals = gameConfig->TopOfFunnelConfig->DeluxeModeVisualSettings;
  return isDeluxeMode && visuals && visuals->DeluxeModeGoldSkinEnabled;
}

bool GameInteractionData::IsTotaliserEventSong() const {
  // As gives null for an event of another type, which turns into false here.
  return As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(gameSetup->AssociatedLiveOpsEvent);
}

const config::SongTemplate* GameInteractionData::Song() const {
  // Null when no beatmap is set, so callers must be ready for a missing song.
  return gameSetup->BeatMap ? gameSetup->BeatMap->Song() : nullptr;
}

Color GameInteractionData::GetRimColor(const Interaction& interaction) const {
  // The colour of the event goes before the skin, so a skin cannot hide which tiles belong to the
  // event.
  if (interaction.IsTotaliserEventTile()) return GetTotaliserEventTileColor();
  const auto skin = SkinOf(trackSkinProvider);
  // A vfxColor of 0 means that the skin sets no colour. A missing skin provider or skin leads to
  // the same fallback.
  return skin && skin->vfxColor != 0
             ? GetColorFromInt(skin->vfxColor)
             : SongExtensions::GetCheckpointOutlineColor(Song());
}

Color GameInteractionData::GetTotaliserEventTileColor() const {
  if (const auto* event = As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(gameSetup->AssociatedLiveOpsEvent)) {
    const auto& settings = gameConfig->LiveOpsTotaliserEventSettings;
    // The event's own colour wins over the default for all events, and 0 means unset in both. If
    // the event has 0 and the default is 255, the result is the colour made from 255; if both are
    // 0, the song's outline colour is used.
    if (event->tileRimColour != 0) return GetColorFromInt(event->tileRimColour);
    if (settings && settings->defaultTileRimColour != 0) return GetColorFromInt(settings->defaultTileRimColour);
  }
  return SongExtensions::GetCheckpointOutlineColor(Song());
}

}  // namespace lumaro
