#pragma once
#include "core/math/Color.h"
#include "game/config/DeviceSettingValues.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/config/game.h"

namespace lumaro::logic {
class FeatureFlags;
class GameSetup;
}  // namespace lumaro::logic

namespace lumaro {

class DeveloperSettings;
class RhythmGameTrackSkinProvider;
class VantorFeatureScaling;

// The settings for the notes of the current song. They depend on feature flags, device settings and the kind of song.
class GameInteractionData final : public Object {
 public:
  enum class InteractionGradingType { Normal, AllFlawless };

  void OnInjected() override;

  bool ApplyTouchTimestampOffsets() const;  // uses the exact time of a touch instead of the time of the frame
  bool EnableTapBelowFix() const;           // accepts touches directly below a tile
  bool EnableTapBelowLogic() const { return EnableTapBelowFix() || LogTapBelowBug(); }
  bool LogTapBelowBug() const;
  bool EnableSingleTouchCanClaimAdjacentInteraction() const;
  bool HoldScoreFix() const;            // judges a beat at the position of the finger
  bool HoldScoreLenientEndFix() const;  // a finger that is lifted shortly before a beat still gets its points
  bool HoldScoreOnlyTickWhenTouchingFix() const;
  bool HoldScoreGiveAllAtEndFix() const;
  bool HoldScoreDisregardExpiredPointsOnTouch() const;
  bool HoldSwipeBugFix() const;  // measures a flick from the finger's position at the start of the time window
  bool HoldSwipesAlwaysPerfectPlus() const;
  bool TriggerHapticOnHoldStart() const;
  bool DisplayCheckpointSpriteOnHolds() const;
  bool GenerousTapAreas() const;           // at least the size of a normal tile
  bool UseBasicSwitchHoldVisuals() const;  // the drawn path does not follow the finger
  // Whether a path can follow a finger beside the track.
  lumaro::SwitchHoldLaneClampType SwitchHoldLaneClampType() const;
  float DisplaySwitchHoldIntermediateBeatCountMultiplier() const;
  float ScreenDpi() const;  // needed for the length of swipes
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
  Inject<DeveloperSettings> developerSettings;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<VantorFeatureScaling> featureScaling{optional};
  bool isDeluxeMode = false;
  Ptr<config::RhythmGameInteractionPrefabSet> currentInteractionSet;
  InteractionGradingType gradingType = InteractionGradingType::Normal;
};

}  // namespace lumaro
