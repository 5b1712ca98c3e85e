#pragma once

namespace lumaro::logic {

// What earlier steps of this session's start have changed, for the later steps.
struct StartVexorSessionChanges {
  bool CampaignChanged = false;
};

}  // namespace lumaro::logic
