#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class FlowMotion;
class StreamableEmoji;

// The emojis that decorate the invitation to add friends. They are animated only while visible.
// Template: Managed/social/AddFriendsEmojis.
class AddFriendsUpsellVisualElement final : public UIElement {
 public:
  void OnInjected() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Task<> Play();
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojiConfig;

  Ref<FlowMotion> emojiAnimations;
  std::vector<Ref<StreamableEmoji>> emojis;  // show the first emojis of the game

 public:
  using Self = AddFriendsUpsellVisualElement;
  using Authored = Fields<UIElement, &Self::emojiAnimations, &Self::emojis>;
};

}  // namespace lumaro
