#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

enum class MissedFeedbackType {
  TapInteractionMissed,
  FlickInteractionMissed,
  HoldInteractionMissed,
  HoldFlickInteractionMissed,
  MixedInteractionsMissed,
  TapInteractionMissedFTUE,
  FlickInteractionMissedFTUE,
  HoldInteractionMissedFTUE,
  HoldFlickInteractionMissedFTUE,
  MixedInteractionsMissedFTUE,
  WrongLane,
  CorrectLaneButEmptyArea,
  Generic,
  GenericFTUE,
  SwitchHoldInteractionMissed,
  SwitchHoldInteractionMissedFTUE,
  SwitchHoldFlickInteractionMissed,
  SwitchHoldFlickInteractionMissedFTUE
};

struct MissedFeedbackData {
  lumaro::FlickDirection FlickDirection{};
  lumaro::MissedFeedbackType MissedFeedbackType{};
};

// Selects a text that explains a mistake. New players get more detailed texts. Their names end with FTUE.
class MissedFeedbackController final : public Object {
 public:
  using Interactions = std::vector<Ref<Interaction>>;
  static MissedFeedbackData CreateWrongLaneFeedback();
  static MissedFeedbackData CreateCompletelyMissedInteractionFeedback();
  static MissedFeedbackData CreateMissedFeedbackData(const Interaction* interaction);
  static MissedFeedbackData CreateMissedFeedbackData(const Interactions& interactions);
  static MissedFeedbackData CreateMissedFeedbackFTUEData(const Interaction* interaction);
  static MissedFeedbackData CreateMissedFeedbackFTUEData(const Interactions& interactions);
  static bool DoesListContainMixedInteractions(const Interactions& interactions);
  // Returns the id of the translation.
  static std::string_view GetTextLoc(const MissedFeedbackData& missedFeedbackData);
};

}  // namespace lumaro
