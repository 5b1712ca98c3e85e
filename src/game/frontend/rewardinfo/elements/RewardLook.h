#pragma once
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "logic/rewards/RewardKind.h"

namespace lumaro {

class RewardElement;

std::string BadgeOfCount(int count);  // "× 3"
std::string ShortTextIn(const RewardElement& element, const config::BaseRewardTemplate* reward);

// All that the menus know about one kind of reward. A kind sets only what differs from the values here. An empty text
// is not shown.
template <class TReward>
struct RewardLookOf {
  using Texts = RewardElementTexts;

  // ---- In RewardElement
  // Shows the picture, and returns its state in the template.
  std::function<std::string_view(const TReward&, RewardElement&)> picture = [](auto&...) { return "reward_other"; };
  std::function<std::string(const TReward&, int count, const RewardElement&)> badge = [](auto&, int count, auto&) {
    return count > 1 ? BadgeOfCount(count) : "";
  };
  std::function<std::string_view(const TReward&)> boxLabel = [](auto&) { return ""; };  // "SONG"
  // The line below the picture. Small elements have it only if the count is above 1, or if the kind always has one.
  std::function<std::string(const TReward&, int count, const RewardElement&)> line =
      [](auto& reward, int, auto& element) { return ShortTextIn(element, &reward); };
  std::function<bool(const TReward&)> alwaysHasLine = [](auto&) { return false; };

  // ---- In lists and dialogs
  std::function<std::string(const TReward&, const Texts&)> shortText;  // without this function, the long text
  std::function<std::string(const TReward&, const Texts&)> longText = [](auto&...) { return ""; };
  // For a level of the season whose reward the player cannot get any more.
  std::function<std::string(const TReward&)> ownedText = [](auto&) {
    return Lang::Tran("season-pass-reward-alreadyowned");
  };
  // In the list of a restored purchase.
  std::function<std::string(const TReward&)> purchaseText = [](auto&) {
    return Lang::Tran("iap-claimpopup-other-reward");
  };
  // On the screen that presents a BasicRewardTransactionStep. Other steps have their own presenters.
  std::function<std::string(const TReward&)> wonText = [](auto&) { return Lang::Tran("dialog-gift-received"); };
};

// One kind of reward, for callers that do not know which.
struct RewardLook : RewardLookOf<config::BaseRewardTemplate> {
  static const RewardLook& Of(const config::BaseRewardTemplate& reward);  // a new type looks like the values above
  static const RewardLook* Find(const TypeInfo& type);                    // null for such a type

  RewardLook() = default;
  template <class TReward>
  RewardLook(const RewardLookOf<TReward>& look)
      : RewardLookOf{.picture = logic::ForAnyReward(look.picture),
                     .badge = logic::ForAnyReward(look.badge),
                     .boxLabel = logic::ForAnyReward(look.boxLabel),
                     .line = logic::ForAnyReward(look.line),
                     .alwaysHasLine = logic::ForAnyReward(look.alwaysHasLine),
                     .shortText = logic::ForAnyReward(look.shortText),
                     .longText = logic::ForAnyReward(look.longText),
                     .ownedText = logic::ForAnyReward(look.ownedText),
                     .purchaseText = logic::ForAnyReward(look.purchaseText),
                     .wonText = logic::ForAnyReward(look.wonText)},
        type(&TReward::info) {}

  const TypeInfo* type = nullptr;
};

}  // namespace lumaro
