#include "game/frontend/social/AddFriendsUpsellVisualElement.h"

#include "game/assets/emoji/StreamableEmoji.h"
#include "game/ui/motion/FlowMotion.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

void AddFriendsUpsellVisualElement::OnInjected() {
  if (ActiveAndEnabled()) StartCoroutine(Play());
}

void AddFriendsUpsellVisualElement::OnEnabled() {
  if (emojiConfig) StartCoroutine(Play());
}

Task<> AddFriendsUpsellVisualElement::Play() {
  co_await NextFrame();  // the emojis get their services in this frame
  for (std::size_t index = 0; index < emojis.size() && index < emojiConfig->LiveOpsEmojis.size(); ++index)
    emojis[index]->Setup(&emojiConfig->LiveOpsEmojis[index]);
  emojiAnimations->PlayFromStart();
}

void AddFriendsUpsellVisualElement::OnDisabled() {
  emojiAnimations->Clean();
  for (const Ref<StreamableEmoji>& emoji : emojis)
    if (emoji) emoji->Cleanup();
}

}  // namespace lumaro
