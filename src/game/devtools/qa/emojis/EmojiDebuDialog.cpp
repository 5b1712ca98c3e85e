#include "game/devtools/qa/emojis/EmojiDebuDialog.h"

#include "game/devtools/qa/emojis/DebugEmojiElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"

namespace lumaro {

void EmojiDebuDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  elementTemplate->Owner()->SetActive(false);
  SetupEmojiElements();
}

void EmojiDebuDialog::SetupEmojiElements() {
  for (const Ref<DebugEmojiElement>& element : std::exchange(emojiElements, {})) Destroy(element->Owner());
  for (config::EmojiTemplate& emoji : gameConfig->Emojis) Add(&emoji, liveOpsEmojiConfig->LiveOpsEmojis.ById(emoji.id));
  for (liveopsemojiconfig::LiveOpsEmojiTemplate& emoji : liveOpsEmojiConfig->LiveOpsEmojis)
    if (!gameConfig->Emojis.ById(emoji.id)) Add(nullptr, &emoji);
}

void EmojiDebuDialog::Add(config::EmojiTemplate* oldEmoji, liveopsemojiconfig::LiveOpsEmojiTemplate* liveOpsEmoji) {
  DebugEmojiElement* element =
      engineFactory->InstantiateFromPrefab(elementTemplate, elementTemplate->Placement()->Parent());
  element->Setup(oldEmoji, liveOpsEmoji);
  element->Owner()->SetActive(true);
  emojiElements.emplace_back(element);
}

}  // namespace lumaro
