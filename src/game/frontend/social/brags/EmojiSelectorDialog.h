#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "game/ui/screens/UIDialog.h"
#include "model/liveopsemojiconfig.fwd.h"

namespace lumaro::logic {
class FrontendStateData;
class UserEmojis;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class ScreenManager;
class SongInfoElement;
class StreamableEmoji;
class SwayText;
class UIButton;

// One emoji to choose, or a locked one that only says how it is won.
class EmojiSelectorElement final : public UIElement {
 public:
  void Setup(const Ptr<LiveOpsEmojiTemplate>& emoji, Callback<> onSelected, Callback<> onLockedSelected);
  void SetChosen(bool chosen);
  void SetLocked(bool locked);

 private:
  Ref<StreamableEmoji> streamableEmoji;
  Ref<UIButton> selectButton, lockedButton;
  Ref<SceneObject> chosenMark;
  Ref<FlowMultiToggle> state;  // "Locked"

 public:
  using Self = EmojiSelectorElement;
  using Authored = Fields<UIElement, &Self::streamableEmoji, &Self::selectButton, &Self::lockedButton,
                          &Self::chosenMark, &Self::state>;
};

// The player picks an emoji and sends it. The caller hears of it once, and not at all when the dialog is
// closed.
//   EmojiSelectorDialog::Open(*screens, rival.Name(), {this, &Board::Brag});
class EmojiSelectorDialog final : public UIDialog {
 public:
  using EmojiCallback = Callback<Ptr<LiveOpsEmojiTemplate>>;

  static void Open(ScreenManager& screens, const std::string& targetName, const EmojiCallback& onEmojiSelected);
  void Setup(const std::string& targetName, EmojiCallback onEmojiSelected);

  void OnInjected() override;

 private:
  void BuildGrid();
  void HandleEmojiSelected(const Ptr<LiveOpsEmojiTemplate>& emoji, const EmojiSelectorElement* element);
  void HandleLockedEmojiSelected();
  Task<> Send();

  Inject<logic::FrontendStateData> frontendStateData;
  Inject<logic::UserEmojis> userEmojis;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> liveOpsEmojiConfig;

  Ref<EmojiSelectorElement> elementPrefab;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> selectButton;
  Ref<SwayText> targetNameLabel;
  Ref<SongInfoElement> songInfo;
  Ref<StreamableEmoji> selectedStreamableEmoji;
  Ref<FlowMotion> bragSentAnimation;
  Ref<FlowMotion> showLockedPopup;
  Ref<SwayText> lockedDescription;
  Ref<FlowMultiToggle> state;  // "EmojiSelected"

  EmojiCallback onEmojiSelected;
  Ptr<LiveOpsEmojiTemplate> selectedEmoji;
  std::vector<Ref<EmojiSelectorElement>> emojiElements;

 public:
  using Self = EmojiSelectorDialog;
  using Authored =
      Fields<UIDialog, &Self::elementPrefab, &Self::closeButtons, &Self::selectButton, &Self::targetNameLabel,
             &Self::songInfo, &Self::selectedStreamableEmoji, &Self::bragSentAnimation, &Self::showLockedPopup,
             &Self::lockedDescription, &Self::state>;
};

}  // namespace lumaro
