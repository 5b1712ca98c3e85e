#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

struct MissedFeedbackData {
  lumaro::FlickDirection FlickDirection{};  // the direction in which the player had to swipe
  std::string_view TextLoc;                 // the id of the translation
};

// Selects a text that explains a mistake. New players get more detailed texts.
class MissedFeedbackController final : public Object {
 public:
  using Interactions = std::vector<Ref<Interaction>>;
  static MissedFeedbackData CreateWrongLaneFeedback() { return {{}, "gameplay-feedback-wrong-lane-message"}; }
  static MissedFeedbackData CreateCompletelyMissedInteractionFeedback() {
    return {{}, "gameplay-feedback-tap-tile-message"};
  }
  static MissedFeedbackData CreateMissedFeedbackData(const Interactions& missed);
  static MissedFeedbackData CreateMissedFeedbackFTUEData(const Interactions& missed);
};

}  // namespace lumaro
