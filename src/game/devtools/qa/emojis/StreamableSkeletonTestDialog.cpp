/*
 * Fills a dialog with copies of one emoji template to see how many can be shown. Both add buttons
 * lead to Add, which asks Pick for an emoji, clones the template and remembers the clone. That
 * list is the source for duplicates and also tells OnDestroyed what to destroy.
 */
#include "game/devtools/qa/emojis/StreamableSkeletonTestDialog.h"

#include "core/random/QVRandom.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void StreamableSkeletonTestDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
  addRandomButton->AddListener({this, [this] { Add(eAddType::Random); }});
  addDupeButton->AddListener({this, [this] { Add(eAddType::Dupe); }});
  // The template serves just as a source for clones, so it is hidden here and Add activates each
  // clone itself.
  emojiTemplate->Owner()->SetActive(false);
}

StreamableEmoji::Emoji StreamableSkeletonTestDialog::Pick(eAddType type) const {
  QVRandom& random = QVRandom::Shared();
  const auto& all = liveOpsEmojiConfig->LiveOpsEmojis;
  if (type == eAddType::Random) return &all[static_cast<std::size_t>(random.Range(0, static_cast<int>(all.size())))];
  // With nothing added yet there is no emoji to repeat, so the first one of the config is used.
  // Add has already ruled out an empty config.
  return loadedStreamableEmojis.empty() ? &all[0] : random.PickOne(loadedStreamableEmojis)->LiveOpsEmojiTemplate();
}

void StreamableSkeletonTestDialog::Add(eAddType type) {
  if (liveOpsEmojiConfig->LiveOpsEmojis.empty()) return;
  const StreamableEmoji::Emoji emoji = Pick(type);
  auto* added = engineFactory->InstantiateFromPrefab(
      emojiTemplate, emojiTemplate->Placement()->Parent(), /*clearTransform=*/true);
  added->Owner()->SetActive(true);
  added->Setup(emoji);
  loadedStreamableEmojis.push_back(added);
}

void StreamableSkeletonTestDialog::OnDestroyed() {
  UIAnimationScreen::OnDestroyed();
  // The exchange empties the member before anything is destroyed. The check skips clones that are
  // already gone.
  for (const Ref<StreamableEmoji>& each : std::exchange(loadedStreamableEmojis, {}))
    if (each) Destroy(each->Owner());
}

}  // namespace lumaro
