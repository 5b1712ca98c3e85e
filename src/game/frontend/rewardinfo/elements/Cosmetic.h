#pragma once
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config/cosmetics.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/liveopsemojiconfig.fwd.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

// A cosmetic item of any kind. Normally only one of these members is set. Otherwise the first one counts.
struct Cosmetic {
  static Cosmetic Of(const config::BaseRewardTemplate* reward);  // empty if the reward is not a cosmetic item

  Ptr<config::CallingCardTemplate> callingCard{};
  Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> trackSkin{};
  Ptr<liveopsprofileiconconfig::LiveOpsProfileIconTemplate> profileIcon{};
  Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> emoji{};
  Ptr<config::CosmeticGachaBoxRewardTemplate> box{};  // the box that contained the item; can be null

  std::string_view Kind() const;  // the kind's name in text ids and states; empty if there is no item
  bool CanBeEquipped() const { return callingCard || trackSkin || profileIcon; }
  void Equip(logic::VexorLegacyClient& client) const;
};

}  // namespace lumaro
