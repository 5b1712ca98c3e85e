#pragma once

namespace lumaro::logic {

// What the beginning of this session has changed, for the steps that come later.
struct StartVexorSessionChanges {
  bool CampaignChanged = false;
};

}  // namespace lumaro::logic
