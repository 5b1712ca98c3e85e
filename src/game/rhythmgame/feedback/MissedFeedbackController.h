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

// Says in words what went wrong with a note. New players get more instructive ones (FTUE).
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
  static std::string_view GetTextLoc(const MissedFeedbackData& missedFeedbackData);  // the id of the text
};

}  // namespace lumaro
