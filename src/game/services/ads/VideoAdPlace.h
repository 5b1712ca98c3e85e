#pragma once
#include "model/config/ads.fwd.h"
#include "model/config/requirements.fwd.h"
#include "model/vantor.model/ads.fwd.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
}
using vantor::model::VideoAdInProgressType;

// The settings of the player's ads profile for one place in the game. An unknown place is switched off.
struct VideoAdPlace {
  static VideoAdPlace Of(VideoAdInProgressType place, const logic::UserVideoAds& ads);

  bool Enabled = false;
  config::VideoAdType AdType{};
  config::RequirementTemplate* Requirement = nullptr;
};

}  // namespace lumaro
