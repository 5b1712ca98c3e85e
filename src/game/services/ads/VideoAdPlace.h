#pragma once
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
}
using vantor::model::VideoAdInProgressType;

// What the player's profile for ads says of one place in the game. A place that it does not know is switched off.
struct VideoAdPlace {
  static VideoAdPlace Of(VideoAdInProgressType place, const logic::UserVideoAds& ads);

  bool Enabled = false;
  config::VideoAdType AdType{};
  config::RequirementTemplate* Requirement = nullptr;
};

}  // namespace lumaro
