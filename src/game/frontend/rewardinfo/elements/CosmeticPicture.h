#pragma once
#include "game/frontend/rewardinfo/elements/Cosmetic.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class CallingCardElement;
class DynamicContextImage;
class FlowMultiToggle;
class StreamableEmoji;

// The picture of a cosmetic item of any kind. Templates: Managed/rewards/Cosmetic (square) and LargeCosmetic.
class CosmeticPicture final : public UIElement {
 public:
  void Setup(const Cosmetic& cosmetic);
  void ShowSeasonLevel(const Ptr<config::CallingCardTemplate>& card, int level);

 private:
  bool ShowsEmoji(const liveopsemojiconfig::LiveOpsEmojiTemplate& emoji) const;

  Ref<FlowMultiToggle> state;
  Ref<CallingCardElement> callingCardElement;
  Ref<DynamicContextImage> trackSkinElement, profileIconElement;
  Ref<StreamableEmoji> emoteElement;

 public:
  using Self = CosmeticPicture;
  using Authored = Fields<UIElement, &Self::state, &Self::callingCardElement, &Self::trackSkinElement,
                          &Self::profileIconElement, &Self::emoteElement>;
};

}  // namespace lumaro
