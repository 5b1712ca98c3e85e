#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

class DebugEmojiElement;
class UIButton;

// Lists all emojis of GameConfig and of LiveOpsEmojiConfig, with the names from both.
// Template: Managed/devtools/EmojiDebuDialog.
class EmojiDebuDialog final : public UIDialog {
 public:
  void OnInjected() override;

 private:
  void SetupEmojiElements();
  void Add(config::EmojiTemplate* oldEmoji, liveopsemojiconfig::LiveOpsEmojiTemplate* liveOpsEmoji);

  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> liveOpsEmojiConfig;

  Ref<DebugEmojiElement> elementTemplate;
  std::vector<Ref<UIButton>> closeButtons;
  std::vector<Ref<DebugEmojiElement>> emojiElements;

 public:
  using Authored = Fields<UIDialog, &EmojiDebuDialog::elementTemplate, &EmojiDebuDialog::closeButtons>;
};

}  // namespace lumaro
