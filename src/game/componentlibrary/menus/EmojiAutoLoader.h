#pragma once
#include "engine/scene/Component.h"
#include "model/liveopsemojiconfig.fwd.h"

namespace lumaro {

class StreamableEmoji;

// Shows one emoji, which the template names. It is loaded only while it is visible.
class EmojiAutoLoader final : public Component {
 public:
  void OnInjected() override {
    if (ActiveAndEnabled()) Load();
  }
  void OnEnabled() override {
    if (emojiConfig) Load();
  }
  void OnDisabled() override;

 private:
  void Load();

  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojiConfig;

  Ref<StreamableEmoji> streamableEmoji;
  std::uint32_t emojiToLoad = 0;  // the number that tools/pack gives to the emoji's id (ContentSources::NumberOf)

 public:
  using Authored = Fields<Component, &EmojiAutoLoader::streamableEmoji, &EmojiAutoLoader::emojiToLoad>;
};

}  // namespace lumaro
