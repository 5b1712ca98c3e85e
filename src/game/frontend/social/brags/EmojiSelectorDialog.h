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

class ScreenManager;
class SongInfoElement;
class StreamableEmoji;
class SwayText;
class UIButton;

// One emoji to choose.
class EmojiSelectorElement final : public UIElement {
 public:
  void Setup(const Ptr<LiveOpsEmojiTemplate>& emoji, Callback<> onSelected);
  void SetChosen(bool chosen);

 private:
  Ref<StreamableEmoji> streamableEmoji;
  Ref<UIButton> selectButton;
  Ref<SceneObject> chosenMark;

 public:
  using Self = EmojiSelectorElement;
  using Authored = Fields<UIElement, &Self::streamableEmoji, &Self::selectButton, &Self::chosenMark>;
};

// The player picks one of his emojis and sends it. The caller hears of it once, and not at all when the dialog is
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

  EmojiCallback onEmojiSelected;
  Ptr<LiveOpsEmojiTemplate> selectedEmoji;
  std::vector<Ref<EmojiSelectorElement>> emojiElements;

 public:
  using Self = EmojiSelectorDialog;
  using Authored =
      Fields<UIDialog, &Self::elementPrefab, &Self::closeButtons, &Self::selectButton, &Self::targetNameLabel,
             &Self::songInfo, &Self::selectedStreamableEmoji, &Self::bragSentAnimation>;
};

}  // namespace lumaro
