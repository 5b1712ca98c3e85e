#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "game/ui/screens/UIDialog.h"
#include "model/liveopsemojiconfig.fwd.h"

namespace lumaro::logic {
class UserEmojis;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class ScreenManager;
class SongInfoElement;
class StreamableEmoji;
class SwayText;
class UIButton;

// One emoji to choose from. If it is locked, a tap says how to get it.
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

// Lets the player choose an emoji and send it. The callback is called once, or never if the player closes the dialog.
//   EmojiSelectorDialog::Open(*screens, rival.Name(), *song, {this, &Board::Brag});
class EmojiSelectorDialog final : public UIDialog {
 public:
  using EmojiCallback = Callback<Ptr<LiveOpsEmojiTemplate>>;

  static void Open(ScreenManager& screens, const std::string& targetName, config::BeatmapTemplate& song,
                   const EmojiCallback& onEmojiSelected);
  void Setup(const std::string& targetName, const config::BeatmapTemplate& song, EmojiCallback onEmojiSelected);

  void OnInjected() override;

 private:
  void BuildGrid();
  void HandleEmojiSelected(const Ptr<LiveOpsEmojiTemplate>& emoji, const EmojiSelectorElement* element);
  void HandleLockedEmojiSelected();
  Task<> Send();

  Inject<logic::UserEmojis> userEmojis;
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> liveOpsEmojiConfig;

  Ref<EmojiSelectorElement> elementPrefab;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> selectButton;
  Ref<SwayText> targetNameLabel;
  Ref<SongInfoElement> songInfo;
  Ref<StreamableEmoji> selectedStreamableEmoji;
  Ref<FlowMotion> actualAnimateOut, bragSentAnimation;  // played together after sending; both can be null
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
             &Self::songInfo, &Self::selectedStreamableEmoji, &Self::actualAnimateOut, &Self::bragSentAnimation,
             &Self::showLockedPopup, &Self::lockedDescription, &Self::state>;
};

}  // namespace lumaro
