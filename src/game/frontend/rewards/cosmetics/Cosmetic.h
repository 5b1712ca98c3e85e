#pragma once
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"
#include "model/config/rewards.h"
#include "model/liveopsemojiconfig.fwd.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

// Something that changes how the player looks. Of several the first counts.
struct Cosmetic {
  static Cosmetic Of(const config::BaseRewardTemplate* reward);  // empty for any other reward

  Ptr<config::CallingCardTemplate> callingCard{};
  Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> trackSkin{};
  Ptr<liveopsprofileiconconfig::LiveOpsProfileIconTemplate> profileIcon{};
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> emoji{};
  Ptr<config::CosmeticGachaBoxRewardTemplate> box{};  // that it came out of, if any

  std::string_view Kind() const;  // as it stands in the names of texts and states; empty: there is nothing
  bool CanBeEquipped() const { return callingCard || trackSkin || profileIcon; }
  void Equip(logic::VexorLegacyClient& client) const;
};

}  // namespace lumaro
