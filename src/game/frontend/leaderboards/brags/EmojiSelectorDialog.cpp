#include "game/frontend/leaderboards/brags/EmojiSelectorDialog.h"

#include "engine/scene/EngineObject.h"
#include "engine/scene/SceneObject.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

static constexpr const char* kEmojiLock = "EmojiDialog";
static constexpr float kUntilEmojiFlies = 0.05f;      // seconds
static constexpr std::uint32_t kLockedEmojiText = 1;  // an id in the table PopupText

void EmojiSelectorElement::Setup(const Ptr<LiveOpsEmojiTemplate>& emoji, Callback<> onSelected,
                                 Callback<> onLockedSelected) {
  streamableEmoji->Setup(emoji);
  selectButton->AddListener(std::move(onSelected));
  lockedButton->AddListener(std::move(onLockedSelected));
  SetLocked(false);
}

void EmojiSelectorElement::SetLocked(bool locked) { state->SetStateActive("Locked", locked); }

void EmojiSelectorElement::SetChosen(bool chosen) { chosenMark->SetActive(chosen); }

void EmojiSelectorDialog::Open(ScreenManager& screens, const std::string& targetName, config::BeatmapTemplate& song,
                               const EmojiCallback& onEmojiSelected) {
  screens.RequestScreen<EmojiSelectorDialog>(
      {&screens, [=, song = Ptr(&song)](EmojiSelectorDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(targetName, *song, onEmojiSelected);
         dialog->Enter();
       }});
}

void EmojiSelectorDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  ActAtTap(*this, selectButton, {this, [this] { RunWhileOpen(Send()); }});
}

void EmojiSelectorDialog::Setup(const std::string& targetName, const config::BeatmapTemplate& song,
                                EmojiCallback whenSelected) {
  onEmojiSelected = std::move(whenSelected);
  targetNameLabel->SetLocalisedText(targetName);
  if (songInfo) songInfo->Setup(song);
  for (const Ref<FlowMotion>& animation : {bragSentAnimation, actualAnimateOut})
    if (animation) animation->RestoreToOriginalState();
  BuildGrid();
  HandleEmojiSelected(nullptr, nullptr);
}

void EmojiSelectorDialog::BuildGrid() {
  for (const Ref<EmojiSelectorElement>& element : std::exchange(emojiElements, {})) Destroy(element->Owner());
  std::vector<LiveOpsEmojiTemplate*> emojis = userEmojis->Unlocked();
  if (emojis.empty() && liveOpsEmojiConfig->Settings) emojis = liveOpsEmojiConfig->Settings->startingEmojis();
  for (Ptr<LiveOpsEmojiTemplate> emoji : emojis) {
    Ref<EmojiSelectorElement> element =
        engineFactory->InstantiateFromPrefab(elementPrefab, elementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(emoji, {this, [this, emoji, element] { HandleEmojiSelected(emoji, element.get()); }},
                   {this, &EmojiSelectorDialog::HandleLockedEmojiSelected});
    emojiElements.push_back(element);
  }
}

void EmojiSelectorDialog::HandleEmojiSelected(
    const Ptr<LiveOpsEmojiTemplate>& emoji, const EmojiSelectorElement* element) {
  selectedEmoji = emoji;
  selectedStreamableEmoji->Setup(emoji);
  selectButton->SetInteractable(bool(emoji));
  state->SetStateActive("EmojiSelected", bool(emoji));
  for (const Ref<EmojiSelectorElement>& each : emojiElements) each->SetChosen(each.get() == element);
}

void EmojiSelectorDialog::HandleLockedEmojiSelected() {
  const config::PopupText* text = gameConfig->GetPopupTextById(kLockedEmojiText);
  if (text && text->DescriptionLoc())
    lockedDescription->SetLoc(SwayLang::GetTranslator(text->DescriptionLoc()).Bind("medals", "0"));
  showLockedPopup->PlayFromStart();
}

Task<> EmojiSelectorDialog::Send() {
  InteractionLock lock(*eventBus, kEmojiLock);
  if (onEmojiSelected) std::exchange(onEmojiSelected, {})(selectedEmoji);
  if (actualAnimateOut) actualAnimateOut->PlayFromStart();
  if (bragSentAnimation) {
    co_await Wait(kUntilEmojiFlies);
    co_await bragSentAnimation->PlayCoroutine();
  }
  lock.End();
  Close();
}

}  // namespace lumaro
