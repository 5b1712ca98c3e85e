#pragma once
#include "core/geometry/Color.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/config/game.h"

namespace lumaro::logic {
class FeatureFlags;
class GameSetup;
}  // namespace lumaro::logic

namespace lumaro {

class RhythmGameTrackSkinProvider;
class VantorFeatureScaling;

// How the notes of this song behave: what feature flags, the device and the kind of song decide between them.
class GameInteractionData final : public Object {
 public:
  enum class InteractionGradingType { Normal, AllFlawless };

  void OnInjected() override;

  bool ApplyTouchTimestampOffsets() const;  // judge a touch by when it happened, not by when the game saw it
  bool EnableTapBelowFix() const;           // accept fingers just below a tile
  bool EnableTapBelowLogic() const { return EnableTapBelowFix() || LogTapBelowBug(); }
  bool LogTapBelowBug() const;
  bool EnableSingleTouchCanClaimAdjacentInteraction() const;
  bool HoldScoreFix() const;            // judge beats by where the finger is
  bool HoldScoreLenientEndFix() const;  // a finger that lifts just before a beat earns it
  bool HoldScoreOnlyTickWhenTouchingFix() const;
  bool HoldScoreGiveAllAtEndFix() const;
  bool HoldScoreDisregardExpiredPointsOnTouch() const;
  bool HoldSwipeBugFix() const;  // measure a closing flick from where its window opened
  bool HoldSwipesAlwaysPerfectPlus() const;
  bool TriggerHapticOnHoldStart() const;
  bool DisplayCheckpointSpriteOnHolds() const;
  bool GenerousTapAreas() const;           // at least the tile's ordinary size
  bool UseBasicSwitchHoldVisuals() const;  // the path that is drawn does not follow the finger
  // may fingers beside the track leave its outer lanes?
  DeviceSettings::SwitchHoldLaneClampType SwitchHoldLaneClampType() const;
  float DisplaySwitchHoldIntermediateBeatCountMultiplier() const;
  float ScreenDpi() const;  // for the length of swipes
  float TapBelowLenientScoringSizeOffset() const;

  bool IsDeluxeMode() const { return isDeluxeMode; }
  bool UseDeluxeInteractionGoldRim() const;
  bool UseDeluxeGoldSkin() const;
  bool IsTotaliserEventSong() const;
  const Ptr<config::RhythmGameInteractionPrefabSet>& CurrentInteractionSet() const { return currentInteractionSet; }
  Color GetRimColor(const Interaction& interaction) const;
  Color GetTotaliserEventTileColor() const;

  InteractionGradingType GradingType() const { return gradingType; }
  void OverrideInteractionGradingType(InteractionGradingType type) { gradingType = type; }
  const config::SongTemplate* Song() const;

 private:
  Inject<logic::FeatureFlags> featureFlags;
  Inject<DeviceSettings> deviceSettings;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<VantorFeatureScaling> featureScaling{optional};
  bool isDeluxeMode = false;
  Ptr<config::RhythmGameInteractionPrefabSet> currentInteractionSet;
  InteractionGradingType gradingType = InteractionGradingType::Normal;
};

}  // namespace lumaro
