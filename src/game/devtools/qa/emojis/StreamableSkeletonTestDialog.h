#pragma once
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;

// Tests how many emojis can be shown at once. A developer adds random emojis or copies of one that is already shown.
class StreamableSkeletonTestDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  enum class eAddType { Random, Dupe };
  void Add(eAddType type);
  void OnInjected() override;
  void OnDestroyed() override;

 private:
  StreamableEmoji::Emoji Pick(eAddType type) const;

  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> liveOpsEmojiConfig;
  Ref<UIButton> addRandomButton, addDupeButton;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<StreamableEmoji> emojiTemplate;
  std::vector<Ref<StreamableEmoji>> loadedStreamableEmojis;

 public:
  using Authored =
      Fields<UIAnimationScreen, &StreamableSkeletonTestDialog::addRandomButton,
             &StreamableSkeletonTestDialog::addDupeButton, &StreamableSkeletonTestDialog::closeButtons,
             &StreamableSkeletonTestDialog::emojiTemplate>;
};

}  // namespace lumaro
