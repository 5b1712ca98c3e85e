#pragma once
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/ui/UIElement.h"
#include "model/config/cosmetics.h"

namespace lumaro {

class UIButton;

// A row of EmojiDebuDialog: an emoji, its id, and its names in the two databases.
class DebugEmojiElement final : public UIElement {
 public:
  // One of the two may be null.
  void Setup(Ptr<config::EmojiTemplate> oldEmoji, StreamableEmoji::Emoji liveOpsEmoteTemplate);

  // The engine does not report when a camera starts to show an object. So this logs when the row is activated and
  // deactivated.
  void OnEnabled() override { LogVisibility("emoji became visible! "); }
  void OnDisabled() override { LogVisibility("emoji became invisible! "); }

 private:
  void ToggleAnimating() { streamableEmoji->ToggleAnimating(); }
  void LogVisibility(std::string_view change) const;

  Ref<StreamableEmoji> streamableEmoji;
  Ref<UIButton> animateButton;
  Ref<Label> idElement, oldName, newName;

  Ptr<config::EmojiTemplate> EmoteTemplate;
  StreamableEmoji::Emoji LiveOpsEmoteTemplate;

 public:
  using Self = DebugEmojiElement;
  using Authored =
      Fields<Component, &Self::streamableEmoji, &Self::animateButton, &Self::idElement, &Self::oldName, &Self::newName>;
};

}  // namespace lumaro
