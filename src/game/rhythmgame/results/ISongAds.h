#pragma once

namespace lumaro {

// Advertisements at the end of a song. Whoever can show them binds this; until then none are offered.
class ISongAds {
 public:
  virtual ~ISongAds() = default;
  virtual Task<> ShowForResults() = 0;
  virtual Task<bool> ShowToContinue() = 0;  // whether the player has watched it to its end
};

}  // namespace lumaro
