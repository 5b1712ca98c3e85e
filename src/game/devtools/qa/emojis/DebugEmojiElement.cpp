#include "game/devtools/qa/emojis/DebugEmojiElement.h"

#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void DebugEmojiElement::Setup(Ptr<config::EmojiTemplate> oldEmoji, StreamableEmoji::Emoji liveOpsEmoteTemplate) {
  EmoteTemplate = std::move(oldEmoji);
  LiveOpsEmoteTemplate = std::move(liveOpsEmoteTemplate);
  streamableEmoji->Setup(LiveOpsEmoteTemplate);
  if (EmoteTemplate || LiveOpsEmoteTemplate)
    idElement->SetText(Concat(EmoteTemplate ? EmoteTemplate->id : LiveOpsEmoteTemplate->id));
  oldName->SetText(EmoteTemplate ? EmoteTemplate->idLabel : "");
  newName->SetText(LiveOpsEmoteTemplate ? LiveOpsEmoteTemplate->idLabel : "");
  for (const Ref<Label>& name : {oldName, newName}) name->Owner()->SetActive(!name->Text().empty());
  animateButton->ClearListener();
  animateButton->AddListener({this, &DebugEmojiElement::ToggleAnimating});
}

void DebugEmojiElement::LogVisibility(std::string_view change) const {
  Logger::Log(Concat(change, LiveOpsEmoteTemplate ? LiveOpsEmoteTemplate->idLabel : ""));
}

}  // namespace lumaro
